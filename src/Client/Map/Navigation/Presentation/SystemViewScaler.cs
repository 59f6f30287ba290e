using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Navigation;

/// <summary>Makes a thing of the system view as large as the systems of this game are.</summary>
public class SystemViewScaler : Behaviour
{
    /// <summary>The radius that it was made for.</summary>
    [Stored] float _baseSystemRadius = 1000;

    protected override void OnStarted() =>
        Transform.LocalScale *= Hub.App.Services.GetService<SpecService>().GetNavigationConfig().SystemRadius / _baseSystemRadius;
}
