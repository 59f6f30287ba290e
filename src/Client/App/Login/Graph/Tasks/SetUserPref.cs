/*
 * Writes one preference and ends at once; subclasses supply the typed write.
 */
namespace Vantro.Client.BehaviourGraph;

/// <summary>Keeps a value among the preferences, perhaps those of the player alone.</summary>
public abstract class SetUserPref<T> : ActionTask
{
    [Stored] protected BlackboardParameter<string> key = "";
    [Stored] protected BlackboardParameter<T> value = new();
    [Stored] protected BlackboardParameter<bool> addUserId = false;

    public override string Info => $"key={key.Value}, value={value.Value}, addUserId={addUserId.Value}";

    /// <summary>
    /// Gets null when the parameter holds none, so subclasses for reference types have to deal with
    /// it.
    /// </summary>
    protected abstract void Store(string name, T? stored, bool ofPlayer);

    protected override void OnExecute()
    {
        Store(key.Value ?? "", value.Value, addUserId.Value);
        EndAction();
    }
}
