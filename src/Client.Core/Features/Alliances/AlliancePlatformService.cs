using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Finds alliances and players, and has the crates that alliances get. The platform only knows the ids of alliances; the game server tells the rest.</summary>
public class AlliancePlatformService(ServerContext ctx, string product) : BasePlatformService(ctx, product)
{
    const int Unset = -1;

    /// <summary>A search by words has found something, though the alliances themselves aren't here yet.</summary>
    public static HubEvent OnRetrieveAllianceListProfilesSuccess;

    /// <summary>A search by words has found nothing, or, with false, has failed.</summary>
    public static HubEvent<bool> OnRetrieveAllianceListProfilesFail;

    List<Bundle>? _contributionChestBundles;
    Bundle? _combinedContributionChestBundle;

    /// <summary>Counts the searches: only the last one fills the list, and is answered.</summary>
    int _search, _lookup;

    /// <summary>What the last search found, public ones first.</summary>
    public List<AllianceProfile> MatchingAlliances { get; } = [];

    /// <summary>Players with the name that was looked for, who could be invited.</summary>
    public List<UserProfile> LookupPlayers { get; } = [];

    AllianceServerService? Alliances => Services.GetService<AllianceServerService>();
    UserProfileService? Players => Services.GetService<UserProfileService>();

    /// <summary>Finds a player by name at home, where the alliance is. Members of the player's own alliance don't count as found.</summary>
    /// <param name="callbackContainer">Gets the player's own alliance, null for whoever is in none.</param>
    public void RequestLookupPlayer(string name, CallbackContainer<AllianceProfile>? callbackContainer)
    {
        LookupPlayers.Clear();
        var lookup = ++_lookup;
        const string path = GamePlatformEndpoints.LOOKUP_NAME;
        var request = CreateRequest<GetRequest>(Fill(path, Text(_accountService.GetHomeServerInstanceId()), name), path, RequestDispatcher.DataType.Unspecified,
            RequestDispatcher.DataType.Unspecified);
        request.TakesRefusals = true;
        Query(request, new CallbackContainer<LookupPlayer?>(found =>
        {
            if (found != null && Players is { } players)
                players.FetchUserProfiles([found.AccountId], true, new CallbackContainer<IList<UserProfile>>(Show, Fail));
            else
                Fail(null);
        }, Fail), () => Models.TakeVolatileModel<AllianceLookupPlayerModel>()?.SearchedPlayer, errorHandling: CallbackErrorHandling.LeaveToCaller);

        void Fail(GSError? error)
        {
            if (lookup == _lookup)
                callbackContainer?.OnError?.Invoke(error);
        }

        void Show(IList<UserProfile> profiles)
        {
            if (lookup != _lookup)
                return;

            AllianceProfile? own = null;
            LookupPlayers.Clear();
            if (Alliances?.TryGetLocalAllianceProfile(out own) == true)
                LookupPlayers.AddRange(profiles.Where(profile => profile.AllianceId != own!.Id));
            callbackContainer?.OnSuccess?.Invoke(own!);
        }
    }

    /// <summary>Searches by words; nothing can be found by range and stat yet.</summary>
    public void RequestAllianceIDsMatchingCriteria(string searchName, string searchTag, bool excludePrivateAlliances, int searchRange, int searchStat,
        CallbackContainer<List<AllianceProfile>>? callbackContainer)
    {
        if (!string.IsNullOrEmpty(searchName) || !string.IsNullOrEmpty(searchTag))
            SearchByNameAndTag(searchName, searchTag, excludePrivateAlliances, callbackContainer);
        else if (searchRange == Unset || searchStat == Unset)
            callbackContainer?.OnError?.Invoke(null);
        else
            callbackContainer?.OnSuccess?.Invoke(null!);
    }

    /// <summary>Alliances that would suit the player.</summary>
    public void SearchPlayerMatchAlliances(bool excludePrivateAlliances, CallbackContainer<List<AllianceProfile>>? callbackContainer)
    {
        var home = Services.GetService<StarbaseService>()?.GetStarbaseAddress() ?? NodeAddress.InvalidAddress;
        var properties = new Dictionary<string, object> { ["level"] = (int)(Players?.GetLocalUserProfile()?.Level ?? 0), ["system"] = home.System, ["planet"] = home.Planet };
        Search(new Dictionary<string, string>
        {
            ["session_id"] = _accountService.GetMasterSessionId(),
            ["account_id"] = _accountService.GetInstanceAccountId(),
            ["account_properties"] = JsonParse.ToJson(properties, false),
            ["exclude_private"] = excludePrivateAlliances ? "1" : "0"
        }, ids => UpdateMatchingAllianceDetails(ids, callbackContainer), error => callbackContainer?.OnError?.Invoke(error));
    }

    /// <summary>Fetches what was found, and keeps it.</summary>
    public void UpdateMatchingAllianceDetails(List<long>? allianceIds, CallbackContainer<List<AllianceProfile>>? callbackContainer)
    {
        MatchingAlliances.Clear();
        if (allianceIds is not { Count: > 0 } || Alliances is not { } alliances)
        {
            callbackContainer?.OnError?.Invoke(null);
            return;
        }

        var search = _search;
        alliances.FetchAllianceProfiles(allianceIds, new CallbackContainer<List<AllianceProfile>>(profiles =>
        {
            if (search != _search)
                return;
            MatchingAlliances.Clear();
            MatchingAlliances.AddRange(profiles.OrderByDescending(static profile => profile.Public));
            callbackContainer?.OnSuccess?.Invoke(MatchingAlliances);
        }, error => callbackContainer?.OnError?.Invoke(error)));
    }

    public void ClearSearchMatchingAlliances() => MatchingAlliances.Clear();

    /// <summary>Crates that allies have given. Null before the inventory has come.</summary>
    public List<Bundle>? GetContributionChestBundles()
    {
        List<Bundle>? chests = null;
        Services.GetService<ShopService>()?.GetAllianceBundles(ref chests);
        if (chests == null)
            return _contributionChestBundles;

        foreach (var chest in chests)
        {
            if (Players is { } players && !string.IsNullOrEmpty(chest.BuyerId) && players.GetUserProfile(chest.BuyerId) is { Name: { Length: > 0 } } buyer)
                chest.BuyerProfile = buyer;
        }
        return _contributionChestBundles = chests;
    }

    /// <summary>Stands for all of them, so that they can be opened at once.</summary>
    public Bundle? GetCombinedContributionChestBundle()
    {
        if (GetContributionChestBundles() is not { } chests)
            return null;

        _combinedContributionChestBundle ??= Bundle.CreateEmptyChest(RarityState.Common, BundleType.Alliance);
        _combinedContributionChestBundle.Amount = chests.Count;
        _combinedContributionChestBundle.EvaluateState(DateTimeUtils.UtcNow);
        return _combinedContributionChestBundle;
    }

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.ACCOUNTS_URL_KEY;

    protected override void RegisterEvents(ServerContext ctx)
    {
        Hear(ref AllianceEvents.LocalAllianceSyncedEvent, OnLocalAllianceSynced);
        Hear(ref UserProfileEvents.OnUserProfileUpdatedEvent, OnProfilesUpdated);
    }

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    void SearchByNameAndTag(string name, string tag, bool excludePrivateAlliances, CallbackContainer<List<AllianceProfile>>? callbackContainer) => Search(new Dictionary<string, string>
    {
        ["session_id"] = _accountService.GetMasterSessionId(),
        ["query"] = JsonParse.ToJson(new Dictionary<string, string> { ["tag"] = tag ?? "", ["name"] = name ?? "" }, false),
        ["exclude_private"] = excludePrivateAlliances ? "1" : "0"
    }, ids =>
    {
        if (ids.Count > 0)
        {
            OnRetrieveAllianceListProfilesSuccess.Raise();
            UpdateMatchingAllianceDetails(ids, callbackContainer);
        }
        else
        {
            OnRetrieveAllianceListProfilesFail.Raise(true);
            callbackContainer?.OnError?.Invoke(null);
        }
    }, error =>
    {
        OnRetrieveAllianceListProfilesFail.Raise(false);
        callbackContainer?.OnError?.Invoke(error);
    });

    void Search(Dictionary<string, string> form, Action<List<long>> onFound, Action<GSError?> onError)
    {
        const string path = GamePlatformEndpoints.GET_ALLIANCES;
        var request = Dispatcher.GetDefaultPostRequest(serviceEndpointKey, Fill(path, Text(_accountService.GetHomeServerInstanceId())), path, SyncLevel.None,
            RequestDispatcher.DataType.UrlEncoded, RequestDispatcher.DataType.Unspecified);
        request.Body = Utils.GetUrlEncodedString(form);
        var search = ++_search;
        Query(request, new CallbackContainer<List<string>>(ids =>
        {
            if (search == _search)
                onFound(ids.ConvertAll(static id => long.Parse(id, CultureInfo.InvariantCulture)));
        }, error =>
        {
            if (search == _search)
                onError(error);
        }), () => Models.TakeVolatileModel<AllianceRawIdsModel>()?.RawIds ?? []);
    }

    void OnLocalAllianceSynced(AllianceProfile profile) => GetContributionChestBundles();

    void OnProfilesUpdated(IReadOnlyList<UserProfile> profiles)
    {
        foreach (var chest in _contributionChestBundles ?? [])
            chest.BuyerProfile = profiles.FirstOrDefault(profile => profile.UserId == chest.BuyerId) ?? chest.BuyerProfile;
    }
}
