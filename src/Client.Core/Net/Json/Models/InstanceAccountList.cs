using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Models;

public partial class InstanceAccountList
{
    public InstanceAccountList(List<AccountModel> models) => Accounts = models;
}
