namespace Vantro.OrvexPlatform.Models;

/// <summary>The credentials that the server gives a device with a new account.</summary>
public partial class ExtraDataModel
{
    public ExtraDataModel()
    {
    }

    public ExtraDataModel(string deviceUsername, string devicePassword)
    {
        DeviceUsername = deviceUsername;
        DevicePassword = devicePassword;
    }

    public override string ToString() => SecretMask.Apply(JsonParse.ToJson(this, false));
}
