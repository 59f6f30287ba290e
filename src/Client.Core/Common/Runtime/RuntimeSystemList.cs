using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>Systems in the order in which they run.</summary>
[Serializable]
public class RuntimeSystemList : IEnumerable<RuntimeSystem>
{
    /// <summary>What only these systems share. Content names them here, so that its systems can refer to them.</summary>
    [Stored] RuntimeSet[] _sets = [];
    [Stored] public RuntimeSystem[] Systems = [];

    public IEnumerator<RuntimeSystem> GetEnumerator() => ((IEnumerable<RuntimeSystem>)Systems).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
