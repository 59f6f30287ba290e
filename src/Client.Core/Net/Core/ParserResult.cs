#nullable disable
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>What was read of one reply.</summary>
public class ParserResult
{
    /// <summary>By root key. Null when the reply was not read.</summary>
    public Dictionary<string, GSModel> Entries { get; set; } = new();

    public GSError Error { get; set; }
    public bool ErrorOcurred => Error != null;
}
