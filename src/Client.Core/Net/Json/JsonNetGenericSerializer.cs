namespace Vantro.Client.Serialization;

public sealed class JsonNetGenericSerializer : IGenericSerializer
{
    public string Serialize<T>(T data) => JsonParse.ToJson(data, false);
}
