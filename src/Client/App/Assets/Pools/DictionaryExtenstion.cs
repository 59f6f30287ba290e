using System.Collections.Generic;

namespace Vantro.Client.Utils;

public static class DictionaryExtenstion
{
    /// <summary>For tables that name effects by their number.</summary>
    public static T GetByEnum<T>(this Dictionary<int, T> dictionary, VFXPool.VFXPoolType value) => dictionary[(int)value];
}
