/*
 * Reacts to life cycle notifications that reach its data container: each one may announce a
 * message and, by its content type, have tournaments or shop bundles fetched anew. RegisterEvents
 * looks up both services and registers the container, whose event leads to
 * HandlePlcNotificationsData. The ids of announced messages are kept in the preferences, which
 * stops a repeat of the message but not of the refresh.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Services;

/// <summary>Shows a player what the platform has for this point of the game: a message, once, and new offers or events.</summary>
public class PlayerLifeCycleService : BasePlatformService
{
    /// <summary>Ids of the messages that were shown, separated by commas.</summary>
    const string InterstitialPlayerPrefsKey = "ALL_IAM_IDS_SEEN";

    readonly PlayerLifeCycleDataContainer _dataContainer = new();
    ShopService? _shopService;
    TournamentService? _tournamentService;

    public PlayerLifeCycleService(ServerContext ctx, string product) : base(ctx, product) => _dataContainer.PlcNotificationsReceivedEvent += HandlePlcNotificationsData;

    protected override void RegisterEvents(ServerContext ctx)
    {
        (_shopService, _tournamentService) = (Services.GetService<ShopService>(), Services.GetService<TournamentService>());
        ((PlatformModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(_dataContainer, EntityGroup.Types.Type.PlayerlifecycleNotification);
    }

    void HandlePlcNotificationsData(IList<PlayerlifecycleNotification> notifications)
    {
        foreach (var notification in notifications)
        {
            // A message that was seen before, or has no id, returns only from TriggerInterstitial,
            // so its offers or events are still refreshed below.
            TriggerInterstitial(notification.JorumiId);
            if (notification.ContentType == PlayerlifecycleContentType.Events)
                RefreshTournaments();
            else if (notification.ContentType == PlayerlifecycleContentType.Bundles)
                RefreshShopBundles(notification.Category);
        }
    }

    static void TriggerInterstitial(string iamId)
    {
        if (iamId == "")
        {
            Debug.LogError("PlayerLifeCycle: Interstitial ID isn't set. Please check the configurations.");
            return;
        }

        var seen = Preferences.GetText(InterstitialPlayerPrefsKey);
        if (seen.Split(',', StringSplitOptions.RemoveEmptyEntries).Contains(iamId))
            return;

        // The id is stored before the event is raised, so a repeated notification finds it even if
        // a listener fails. With "12,15" stored, "7" gives "12,15,7"; the check above compares
        // whole ids, so "1" isn't taken as seen because of "12".
        Preferences.SetText(InterstitialPlayerPrefsKey, seen == "" ? iamId : $"{seen},{iamId}");
        Preferences.Save();
        PlayerLifeCycleEvents.TriggerPlcReceivedEvent(iamId);
    }

    void RefreshShopBundles(string categories)
    {
        if (_shopService == null)
            Debug.LogError("PlayerLifeCycle: Cannot refresh shop bundles as shop service is null");
        else
        {
            _shopService.FetchBundles(CurrencyType.Virtual.Key, GetCategoriesToFetch(categories), new CallbackContainer<List<Bundle>>(
                null, static error => Debug.LogErrorFormat("Error: {0} received when trying to fetch bundles.", error), CallbackErrorHandling.HandleError));
        }
    }

    /// <summary>Leaves out what this version doesn't know.</summary>
    static ShopCategoryMask GetCategoriesToFetch(string categories)
    {
        var keys = categories.Split(',');
        // Goes through the known categories, not the received keys, so an unknown key drops out
        // and a repeated one counts once. Without any match the mask stays as it was created.
        return Enumerable.Range(0, ShopCategory.Length).Where(index => keys.Contains(ShopCategory.IndexToKey(index)))
            .Aggregate(new ShopCategoryMask(), static (mask, index) => mask + (ShopCategory)index);
    }

    void RefreshTournaments()
    {
        // Max is taken here as the answer that no group matches, and then nothing is scheduled.
        if (_tournamentService == null)
            Debug.LogError("PlayerLifeCycle: Cannot refresh tournaments as tournament service is null");
        else if (_tournamentService.GetFetchGroupNameContaining(EventCategories.Playerlifecycle) is not EventFetchGroupName.Max and var group)
            _tournamentService.ScheduleFetchForGroup(group, 0);
    }
}
