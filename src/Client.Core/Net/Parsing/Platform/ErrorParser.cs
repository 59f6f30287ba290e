namespace Vantro.OrvexPlatform.Parsers;

/// <summary>Reads the error in a reply of the platform. Its members lie beside the other root keys, so the whole reply is read as one.</summary>
public sealed class ErrorParser : GSParser<GSError>
{
    public string Key => "err";

    public bool ParseFromRoot => true;

    public GSError? Parse(IParsable input) => input.ToObject<PlatformError>();
}
