/*
 * Stores a list of strings as a preference.
 */
using System.Collections.Generic;

namespace Vantro.Client.BehaviourGraph;

public class SetUserPrefStringList : SetUserPref<List<string>>
{
    /// <summary>
    /// Joins the entries, since a list's own ToString gives only its type name.
    /// </summary>
    public override string Info => $"key={key.Value}, value=[{string.Join(',', value.Value ?? [])}], addUserId={addUserId.Value}";

    /// <summary>
    /// Null is saved as an empty list.
    /// </summary>
    protected override void Store(string name, List<string>? stored, bool ofPlayer) => UserPrefs.SaveStringList(name, stored ?? [], ofPlayer);
}
