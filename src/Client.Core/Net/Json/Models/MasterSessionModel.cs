/*
 * Builds a session record from its two ids, and prints it as JSON that first passes through
 * SecretMask.
 */
namespace Vantro.OrvexPlatform.Models;

public partial class MasterSessionModel
{
    public MasterSessionModel(string masterAccountId, string masterSessionId)
    {
        MasterAccountId = masterAccountId;
        MasterSessionId = masterSessionId;
    }

    public override string ToString() => SecretMask.Apply(JsonParse.ToJson(this, false));
}
