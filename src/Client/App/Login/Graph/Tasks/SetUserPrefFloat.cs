/*
 * Stores a float under the key that the base passes.
 */
namespace Vantro.Client.BehaviourGraph;

public class SetUserPrefFloat : SetUserPref<float>
{
    protected override void Store(string name, float stored, bool ofPlayer) => UserPrefs.SetFloat(name, stored, ofPlayer);
}
