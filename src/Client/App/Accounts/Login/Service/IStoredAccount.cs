using System.Diagnostics.CodeAnalysis;

namespace Vantro.Engine.Login;

/// <summary>A stored form that knows its version and whether it is there.</summary>
public interface IStoredAccount : IAccountInfoSerializer
{
    int Version { get; }
    bool DataExists { get; }

    /// <summary>The account with the credentials of one source.</summary>
    bool TryLoad(string id, [NotNullWhen(true)] ref IAccountInfo? result);
}
