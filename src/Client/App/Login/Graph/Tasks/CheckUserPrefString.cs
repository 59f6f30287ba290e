/*
 * Reads a string, which is compared by ordinal, case-sensitive equality.
 */
namespace Vantro.Client.BehaviourGraph;

public class CheckUserPrefString : CheckUserPref<string>
{
    protected override string Read(string name, bool ofPlayer) => UserPrefs.GetString(name, ofPlayer);
}
