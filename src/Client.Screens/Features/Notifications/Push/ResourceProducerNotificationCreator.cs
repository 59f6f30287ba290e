using System.Collections.Generic;

namespace Vantro.Orvex.PushNotifications;

/// <summary>A module of the station can hold no more of what it makes.</summary>
public class ResourceProducerNotificationCreator : NotificationCreator
{
    [Stored] LocaleTextContext _notification = new();
    [Stored] LocaleTextContext _moduleName = new();

    CachedService<StarbaseService> _cachedStarbaseService;

    protected override int Category => 2;

    protected override void Listen()
    {
        StarbaseEvents.OnStarbaseModulesChange += OnModulesChanged;
        StarbaseEvents.OnResourceCollected += Update;
    }

    void OnModulesChanged(List<int> modules) => modules.ForEach(Update);

    void Update(int module)
    {
        if (_cachedStarbaseService.Service?.AllModules?.GetValueOrDefault(module) is { ResourceProductionTimer: { } untilFull })
            Queue(Text(module), WithName(_notification, _moduleName, module), untilFull.RemainingTime);
    }
}
