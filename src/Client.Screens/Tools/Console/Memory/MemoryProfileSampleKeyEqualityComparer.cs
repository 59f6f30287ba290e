using System;
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>In which phase the section was makes no difference.</summary>
public class MemoryProfileSampleKeyEqualityComparer : IEqualityComparer<MemoryProfileSampleKey>
{
    public bool Equals(MemoryProfileSampleKey x, MemoryProfileSampleKey y) => Compared(x).Equals(Compared(y));

    public int GetHashCode(MemoryProfileSampleKey key) => Compared(key).GetHashCode();

    static ValueTuple<int, int, bool, int, int, bool, bool> Compared(MemoryProfileSampleKey key) =>
        ((int)key.SectionID, (int)key.QualitySetting, key.LowMemoryMode, key.ModuleCount, key.Platform, key.Debug, key.InteriorLoaded);
}
