namespace Vantro.Engine.Login.Core;

public static class OrvexUtils
{
    /// <summary>An error of the login itself. Without a message it carries the name of its code.</summary>
    public static GSError CreateError(LoginErrorCode errorCode, GSError.ErrorType errorType = GSError.ErrorType.CLIENT, string? message = null) =>
        new((int)errorCode, message ?? errorCode.ToString(), "Login", "", errorType, "", 0);

    /// <summary>Whether the player declined. That is known to whoever did it, and nothing is wrong.</summary>
    public static bool IsDeclined(GSError? error) => error is { Category: "Login", Code: (int)LoginErrorCode.UserCancelled };
}
