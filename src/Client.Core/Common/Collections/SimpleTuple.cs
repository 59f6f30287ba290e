using System;

/// <summary>A pair whose halves can change. Two pairs are equal only when they are one object.</summary>
[Serializable]
public class SimpleTuple<T1, T2>
{
    [Stored] public T1 First = default!;
    [Stored] public T2 Second = default!;

    public SimpleTuple()
    {
    }

    public SimpleTuple(T1 first, T2 second)
    {
        First = first;
        Second = second;
    }
}

[Serializable]
public class FloatStringTuple(float first, string second) : SimpleTuple<float, string>(first, second)
{
    /// <summary>Made so by content files.</summary>
    public FloatStringTuple() : this(0, "")
    {
    }
}
