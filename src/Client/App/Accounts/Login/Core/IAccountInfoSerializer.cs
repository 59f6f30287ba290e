using System.Diagnostics.CodeAnalysis;

namespace Vantro.Engine.Login.Core;

/// <summary>One form in which the account is stored.</summary>
public interface IAccountInfoSerializer
{
    bool TryLoad([NotNullWhen(true)] ref IAccountInfo? result);
    bool TrySave(IAccountInfo? source);

    /// <summary>False when none of this form is stored.</summary>
    bool TryClear();
}
