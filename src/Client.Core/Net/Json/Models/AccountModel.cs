namespace Vantro.OrvexPlatform.Models;

/// <summary>The account of a player on one server instance.</summary>
public partial class AccountModel
{
    public void SetSourceData(string sourcePartnerId, string sourceCampaign, string sourceReferrer, string sourceChannel)
    {
        SourcePartnerId = sourcePartnerId;
        SourceCampaign = sourceCampaign;
        SourceReferrer = sourceReferrer;
        SourceChannel = sourceChannel;
    }

    public override string ToString() => SecretMask.Apply(JsonParse.ToJson(this, false));
}
