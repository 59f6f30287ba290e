using System;

namespace Vantro.Client.Core;

public interface IExpires
{
    /// <summary>Null for what has no end.</summary>
    DateTime? ExpiresAt { get; }
    bool HasExpired { get; }
}
