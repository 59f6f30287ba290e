using System;

namespace Vantro.Orvex.SectionChange;

/// <summary>A data context that has a value of this type for the widgets that are bound to it. It may have several, each of another type.</summary>
public interface IContextProperty<T>
{
    T Property { get; set; }
}

/// <summary>A value that is looked up whenever somebody reads it.</summary>
public class ContextProperty<T>(Func<T> selector) : IContextProperty<T>
{
    public T Property
    {
        get => selector();
        set => throw new NotSupportedException();
    }
}

public static class ContextProperty
{
    public static ContextProperty<T> Select<T>(Func<T> selector) => new(selector);
}
