namespace Vantro.OrvexPlatform.Services;

public partial class AuthMethod
{
    public override string ToString() => JsonParse.ToJson(this, false);
}
