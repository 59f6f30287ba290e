using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Networking.Core;

/// <summary>What was read of one reply.</summary>
public class ParserResult
{
    /// <summary>The key is the record's root key. Null when the reply was not read.</summary>
    public Dictionary<string, GSModel>? Entries { get; set; } = new();

    public GSError? Error { get; set; }
    [MemberNotNullWhen(true, nameof(Error))]
    public bool ErrorOcurred => Error != null;
}
