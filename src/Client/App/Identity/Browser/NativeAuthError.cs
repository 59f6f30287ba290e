/// <summary>What the operating system says when it can't show the page of a sign-in.</summary>
public class NativeAuthError(long nativeErrorCode, string nativeLocalizedErrorDescription)
{
    public long NativeErrorCode => nativeErrorCode;
    public string NativeLocalizedErrorDescription => nativeLocalizedErrorDescription;
}
