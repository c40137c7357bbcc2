#pragma once
#include <cstdint>
#include <map>
#include <string>

#include "engine/core/enum_names.h"
#include "engine/core/event.h"

class JsonValue;

NAMED_ENUM(eResponse, FAIL = -1, SUCESS)

/// The player's save: every value that must last goes through here. Names and values lie encrypted in the plain
/// preferences. Names written with `icloudSave` also stand in three lists, one for each type, which tell what belongs
/// to the copy on the server. Main thread only; `LoadAllGameData` comes first.
namespace CustomPlayerPref {

/// What changes nothing is not written: 0 or an empty text make no entry where there is none.
void SetInt(const std::string& strKey, int iValue, bool icloudSave);
void SetFloat(const std::string& strKey, float fValue, bool icloudSave);
void SetString(const std::string& strKey, const std::string& strValue, bool icloudSave);

// 0 or an empty text when there is no entry or it can't be read as that type.
int GetInt(const std::string& strKey);
float GetFloat(const std::string& strKey);
std::string GetString(const std::string& strKey);

/// A float as the save writes it, with seven digits: "0.5", "1.234568E+07".
std::string FloatText(float value);

bool HasKey(const std::string& strKey);
/// Whether a value was ever saved, be it a 0, which may have no entry but stands in the lists. For values whose 0 isn't
/// what a new player has.
bool WasSet(const std::string& strKey);
/// The name stays in the list of its type.
void DeleteKey(const std::string& strKey);

/// Values written since the program started or `LoadPlayerPrefFromJSON` replaced the save.
int ChangeCount();
void SetChangeCount(int count);

/// Reads the lists, and encrypts what an old version left in plain. The first scene calls it when it is made.
void LoadAllGameData();
/// Deletes all values of the three lists; what was never written for the server stays. Who then goes on playing raises
/// `OnSaveReplaced`.
eResponse DeleteAllGameData();

// ---- The copy on the server: "~I_", "~F_" or "~S_" and a name, with the value as text ----

/// Everything for the server, stamped with its time.
std::map<std::string, std::string> GetPlayerPrefDictList();
/// Puts a map from the server in the place of the save. False, with the save as it was, for null, for a map that holds
/// no value of a player, and when it fails on the way. Single entries that can't be read are left out.
bool LoadPlayerPrefFromDictList(const JsonValue& data);
/// Raised after another save has come. Records that keep a copy of their values read them again, see up_to_date.h.
inline Event<> OnSaveReplaced;
/// Counts the saves since the program started, from 1.
int SaveNumber();

std::string GetPrefKeyForGameSync_IntKey(const std::string& orgKey);
std::string GetPrefKeyForGameSync_FloatKey(const std::string& orgKey);
std::string GetPrefKeyForGameSync_StringKey(const std::string& orgKey);
// One value of a map from the server; 0 or empty without it.
int GetPrefKeyForGameSync_IntVal(const JsonValue& data, const std::string& orgKey);
float GetPrefKeyForGameSync_FloatVal(const JsonValue& data, const std::string& orgKey);
std::string GetPrefKeyForGameSync_StringVal(const JsonValue& data, const std::string& orgKey);

// ---- The whole save as one JSON document ----

std::string GetPlayerPrefJSON(const std::string& GAME_ID, const std::string& facebookid, int progressionLevel);
/// As `LoadPlayerPrefFromDictList`; here one value that can't be read spoils the document.
bool LoadPlayerPrefFromJSON(const std::string& json);
/// A value of such a document. `data_type` is 0 for whole numbers, 1 for floats and 2 for texts.
std::string ReturnValueFromJSON(const JsonValue& obj, const std::string& getdata_key, int data_type);

}  // namespace CustomPlayerPref
