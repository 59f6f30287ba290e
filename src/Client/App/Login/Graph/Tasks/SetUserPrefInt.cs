/*
 * Stores an int under the key that the base passes.
 */
namespace Vantro.Client.BehaviourGraph;

public class SetUserPrefInt : SetUserPref<int>
{
    protected override void Store(string name, int stored, bool ofPlayer) => UserPrefs.SetInt(name, stored, ofPlayer);
}
