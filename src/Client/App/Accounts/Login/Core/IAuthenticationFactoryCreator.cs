namespace Vantro.Engine.Login.Core;

public interface IAuthenticationFactoryCreator
{
    IAuthenticationPlatform CreateInstance(AuthenticationPlatformConfiguration configuration, IAuthenticationService service, object? customConfigs);
}
