using System.Linq;
using Vantro.Client.Core;

namespace Vantro.Client.Tools;

/// <summary>Keeps sessions, passwords and keys out of whatever a tool shows or copies.</summary>
public static class ToolSecrets
{
    const string Masked = "***";

    /// <param name="name">Of the member that the text comes from; empty where nobody knows.</param>
    public static string Hide(string name, string text)
    {
        // What the compiler makes of a property is called <Name>k__BackingField.
        if (SecretMask.IsSecret(name.TrimStart('<').Split('>')[0]))
            return Masked;

        var account = Hub.App?.AccountSystem.AccountInfo;
        string?[] known = [account?.MasterSessionId, account?.InstanceSessionId, account?.AdHocPassword];
        return known.Where(static secret => !string.IsNullOrEmpty(secret)).Aggregate(SecretMask.Apply(text), static (shown, secret) => shown.Replace(secret!, Masked));
    }
}
