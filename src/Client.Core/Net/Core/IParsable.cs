using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>What a parser sees of one value of a reply, whatever format it came in.</summary>
public interface IParsable : IEnumerable<IParsable>, IDisposable
{
    List<string> Keys { get; }
    IParsable this[string key] { get; }
    T? ToObject<T>();
    string? GetString();
}
