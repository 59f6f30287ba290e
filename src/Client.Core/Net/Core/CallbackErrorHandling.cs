namespace Vantro.Networking.Core
{
    public enum CallbackErrorHandling
    {
        NotSpecified, Ignore, HandleError, HandleErrorAndAllowReload
    }
}
