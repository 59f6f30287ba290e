using System;

namespace Vantro.Networking.Core;

/// <summary>A parsed reply or push that is kept in the model registry or announced to its listeners.</summary>
public abstract class GSModel : IComparable<GSModel>
{
    public enum ModelAction
    {
        STORE, NOTIFY, STORE_AND_NOTIFY, VOLATILE, NONE
    }

    /// <summary>The highest priority comes first.</summary>
    public virtual int CompareTo(GSModel? model) => model == null ? 0 : model.Priority.CompareTo(Priority);

    public abstract ModelAction Action { get; }

    public virtual int Priority => int.MaxValue;

    /// <summary>Empties the model, so that a pool can hand it out again.</summary>
    public abstract void Reset();
}
