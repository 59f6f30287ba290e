/*
 * Stores a bool under the key that the base passes.
 */
namespace Vantro.Client.BehaviourGraph;

public class SetUserPrefBool : SetUserPref<bool>
{
    protected override void Store(string name, bool stored, bool ofPlayer) => UserPrefs.SetBool(name, stored, ofPlayer);
}
