using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Models;

/// <summary>The answer to a login: the account, both sessions and how it went.</summary>
public partial class CombinedAccountModel
{
    public CombinedAccountModel(string masterAccountId, string instanceSessionId, string masterSessionId, string instanceAccountId,
        Dictionary<string, string> tosURL)
    {
        AccountModel = new AccountModel { InstanceAccountId = instanceAccountId, MasterAccountId = masterAccountId };
        MasterSessionId = masterSessionId;
        InstanceSessionId = instanceSessionId;
        ToSURL = tosURL;
    }

    public string Message => string.IsNullOrEmpty(Message1) ? Message2 : Message1;
}
