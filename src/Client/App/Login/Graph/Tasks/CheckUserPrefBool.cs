/*
 * Reads a bool; the base class checks the key first.
 */
namespace Vantro.Client.BehaviourGraph;

public class CheckUserPrefBool : CheckUserPref<bool>
{
    protected override bool Read(string name, bool ofPlayer) => UserPrefs.GetBool(name, ofPlayer);
}
