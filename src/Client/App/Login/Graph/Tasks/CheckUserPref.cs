/*
 * Compares a stored preference with a wanted value; subclasses supply the typed read.
 */
using System.Collections.Generic;

namespace Vantro.Client.BehaviourGraph;

/// <summary>The preference is there and has this value.</summary>
public abstract class CheckUserPref<T> : ConditionTask
{
    [Stored] protected BlackboardParameter<string> key = "";
    [Stored] protected BlackboardParameter<T> value = new();
    [Stored] protected BlackboardParameter<bool> addUserId = false;

    protected abstract T Read(string name, bool ofPlayer);

    /// <summary>
    /// Default equality compares lists by reference, so a list type needs its own override.
    /// </summary>
    protected virtual bool AreEqual(T kept, T? wanted) => EqualityComparer<T>.Default.Equals(kept, wanted);

    /// <summary>
    /// The key is tested first, so a missing preference fails even when 0 or false is wanted.
    /// </summary>
    protected override bool OnCheck() =>
        UserPrefs.HasKey(key.Value ?? "", addUserId.Value) && AreEqual(Read(key.Value ?? "", addUserId.Value), value.Value);
}
