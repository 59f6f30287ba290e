/*
 * Reads the game server's error from the value under "error".
 */
namespace Vantro.OrvexServer.Parsers;

public sealed class ErrorParser : GSParser<GSError>
{
    public string Key => "error";

    public bool ParseFromRoot => false;

    public GSError Parse(IParsable input)
    {
        // Null input or an empty result becomes a client error with code 400, so callers get an
        // object either way.
        if (input?.ToObject<GSError>() is not { } error)
            return new GSError(400, "No error found in body.", "parsing", "", GSError.ErrorType.CLIENT, "", 0);
        error.Type = GSError.ErrorType.SERVER;
        return error;
    }
}
