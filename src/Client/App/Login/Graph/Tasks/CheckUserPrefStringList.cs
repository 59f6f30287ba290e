using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.BehaviourGraph;

public class CheckUserPrefStringList : CheckUserPref<List<string>>
{
    protected override List<string> Read(string name, bool ofPlayer) => UserPrefs.GetStringList(name, ofPlayer) ?? [];

    /// <summary>Nothing kept and an empty list are the same.</summary>
    protected override bool AreEqual(List<string> kept, List<string>? wanted) => (kept ?? []).SequenceEqual(wanted ?? []);
}
