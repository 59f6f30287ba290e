using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>Finds members of an enumeration by the number that stands for them: several may share one.</summary>
public class EnumEqualityComparer<T>(Func<T, int> toInt) : IEqualityComparer<T>
{
    public bool Equals(T? x, T? y) => toInt(x!) == toInt(y!);
    public int GetHashCode(T obj) => toInt(obj);
}
