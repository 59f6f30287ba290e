using System.Numerics;

namespace Vantro.Client.RuntimeSystem.Variables;

public class BoolVariable : RuntimeVariable
{
    [Stored(Optional = true)] public bool Value;
}

public class IntVariable : RuntimeVariable
{
    [Stored(Optional = true)] public int Value;
}

public class LongVariable : RuntimeVariable
{
    [Stored(Optional = true)] public long Value;
}

public class FloatVariable : RuntimeVariable
{
    [Stored(Optional = true)] public float Value;
}

public class Vector2Variable : RuntimeVariable
{
    [Stored(Optional = true)] public Vector2 Value;
}

public class Vector3Variable : RuntimeVariable
{
    [Stored(Optional = true)] public Vector3 Value;
}

public class Vector4Variable : RuntimeVariable
{
    [Stored(Optional = true)] public Vector4 Value;
}
