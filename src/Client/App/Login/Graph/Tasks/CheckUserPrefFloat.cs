/*
 * Reads a float, which must match exactly, without any tolerance.
 */
namespace Vantro.Client.BehaviourGraph;

public class CheckUserPrefFloat : CheckUserPref<float>
{
    protected override float Read(string name, bool ofPlayer) => UserPrefs.GetFloat(name, ofPlayer);
}
