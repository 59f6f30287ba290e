namespace Halvane;

/// <summary>Texts that outlive the process.</summary>
static class KeptText
{
    public static string? Read(string key) => Preferences.Has(key) ? Preferences.GetText(key) : null;

    /// <summary>Nothing to keep deletes what was kept.</summary>
    public static void Write(string key, string? value)
    {
        if (string.IsNullOrEmpty(value))
            Preferences.Delete(key);
        else
            Preferences.SetText(key, value);
        Preferences.Save();
    }
}
