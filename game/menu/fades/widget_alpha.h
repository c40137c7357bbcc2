#pragma once

class Object;

/// How opaque all is that the object itself shows, with its colours as they are: panel, picture and words.
void SetWidgetAlpha(Object& object, float alpha);
