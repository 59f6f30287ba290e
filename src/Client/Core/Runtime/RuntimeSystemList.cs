/*
 * Wraps a stored array of systems and enumerates it from first to last, so the array's order is
 * the running order.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Client.Core;

/// <summary>Systems in the order in which they run.</summary>
[Serializable]
public class RuntimeSystemList : IEnumerable<RuntimeSystem>
{
    [Stored] public RuntimeSystem[] Systems = [];

    /// <summary>
    /// The cast is needed because an array's own GetEnumerator returns the untyped enumerator.
    /// </summary>
    public IEnumerator<RuntimeSystem> GetEnumerator() => ((IEnumerable<RuntimeSystem>)Systems).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
