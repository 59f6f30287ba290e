/*
 * Stores a string; null is replaced before it is saved.
 */
namespace Vantro.Client.BehaviourGraph;

public class SetUserPrefString : SetUserPref<string>
{
    protected override void Store(string name, string? stored, bool ofPlayer) => UserPrefs.SetString(name, stored ?? "", ofPlayer);
}
