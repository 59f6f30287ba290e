/*
 * Keeps nothing: a read hands back the caller's default, and writes are dropped.
 */
namespace Vantro.Client.Core;

[NotBuilt]
public static class PersistentPrefsManager
{
    public static bool GetBool(string key, bool defaultValue, bool shouldAddKey) => defaultValue;

    public static void SetBool(string key, bool value, bool shouldAddKey)
    {
    }
}
