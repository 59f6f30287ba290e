using System.Collections.Generic;

namespace Vantro.Engine.Login.Core;

/// <summary>The device's preferences. Each change is on the disk when the call returns.</summary>
public interface IUserPrefsAdapter
{
    string GetString(string key, string defaultValue);
    int GetInt(string key, int defaultValue);

    /// <summary>Null when there is none or it is empty.</summary>
    IList<string>? GetStringList(string key);

    void SetString(string key, string value);
    void SetInt(string key, int value);
    void SetStringList(string key, IList<string> value);
    bool HasKey(string key);
    void DeleteKey(string key);
}
