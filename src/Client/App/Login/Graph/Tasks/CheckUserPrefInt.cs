/*
 * Reads an int; the base class does the comparison.
 */
namespace Vantro.Client.BehaviourGraph;

public class CheckUserPrefInt : CheckUserPref<int>
{
    protected override int Read(string name, bool ofPlayer) => UserPrefs.GetInt(name, ofPlayer);
}
