using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core.Collections;

public abstract class RuntimeSetWithEvents<T> : RuntimeSet<T> where T : class
{
    public HubEvent<T> OnItemAddedToSet;
    public HubEvent<T> OnItemRemovedFromSet;
    public HubEvent OnResetSet;

    public override bool Add([NotNullWhen(true)] T? thing)
    {
        if (!base.Add(thing))
            return false;
        OnItemAddedToSet.Raise(thing);
        return true;
    }

    public override bool Remove([NotNullWhen(true)] T? thing)
    {
        if (!base.Remove(thing))
            return false;
        OnItemRemovedFromSet.Raise(thing);
        return true;
    }

    public override void Reset() => OnResetSet.Raise();
}
