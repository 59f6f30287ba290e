/*
 * Holds the account record that the login reads and changes. CopyValues does the work for the
 * rest: Restore adds ExtraPayload to it, and Reset runs it with null to empty the fields. A new
 * field that is to be copied and reset has to be entered there as well.
 */
namespace Vantro.Engine.Login;

public class AccountInfo : IMutableAccountInfo
{
    public AccountInfo() => Reset();

    public AccountInfo(IAccountInfo copy) : this() => Restore(copy);

    public string MasterAccountId { get; set; } = "";
    public string InstanceAccountId { get; set; } = "";
    public int ServerInstanceId { get; set; }
    public string MasterSessionId { get; set; } = "";
    public string InstanceSessionId { get; set; } = "";
    public object? ExtraPayload { get; set; }
    public string AuthSource { get; set; } = "";
    public string LanguageCode { get; set; } = "";
    public bool PreventAssociation { get; set; }
    public string UserId { get; set; } = "";
    public string UserDisplayName { get; set; } = "";
    public string Email { get; set; } = "";
    public string Password { get; set; } = "";
    public string AdHocUsername { get; set; } = "";
    public string AdHocPassword { get; set; } = "";
    public int ManualServerInstanceId { get; set; }

    public void Restore(IAccountInfo copy)
    {
        CopyValues(copy);
        // Copies the reference, so both records share one payload object. The record must not be
        // null here, although CopyValues takes null.
        ExtraPayload = copy.ExtraPayload;
    }

    /// <summary>Takes what can be stored. None counts as an empty record.</summary>
    public void CopyValues(IAccountInfo? other)
    {
        // The fallbacks serve two cases: no record at all, and a record with a null string in it.
        // Either way the strings copied here end up non-null.
        MasterAccountId = other?.MasterAccountId ?? "";
        InstanceAccountId = other?.InstanceAccountId ?? "";
        ServerInstanceId = other?.ServerInstanceId ?? 0;
        MasterSessionId = other?.MasterSessionId ?? "";
        InstanceSessionId = other?.InstanceSessionId ?? "";
        AuthSource = other?.AuthSource ?? "";
        LanguageCode = other?.LanguageCode ?? "";
        PreventAssociation = other?.PreventAssociation ?? false;
        UserId = other?.UserId ?? "";
        UserDisplayName = other?.UserDisplayName ?? "";
        Email = other?.Email ?? "";
        Password = other?.Password ?? "";
        AdHocUsername = other?.AdHocUsername ?? "";
        AdHocPassword = other?.AdHocPassword ?? "";
    }

    public void Reset()
    {
        CopyValues(null);
        ExtraPayload = null;
    }

    /// <summary>
    /// Forgets the user but keeps how the player signs in: a record with LanguageCode "de",
    /// PreventAssociation true and UserId "7" keeps the first two and has UserId "" afterwards.
    /// </summary>
    public void ResetUserDataOnly()
    {
        (string source, string language, bool preventAssociation) = (AuthSource, LanguageCode, PreventAssociation);
        // Empties the three kept values too, so they have to be read before this call and put back
        // after it.
        Reset();
        (AuthSource, LanguageCode, PreventAssociation) = (source, language, preventAssociation);
    }

    public override string ToString() => ToString(false);

    public string ToString(bool pretty) => this.ToJson(pretty);
}
