using System;
using System.Collections.Generic;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>What the server can be asked about territories, and to do there.</summary>
public partial class TerritoryCaptureService
{
    /// <summary>Questions that the answer for all territories will serve, too.</summary>
    readonly SharedQuestions<TerritoryTakeover> _takeoversOfAll = new();
    readonly SharedQuestions<TerritoryTakeover> _takeovers = new();
    readonly SharedQuestions<TerritoryOwner> _owners = new();
    readonly SharedQuestions<CanJoinTakeoverData> _joinChecks = new();
    readonly SharedQuestions<AllianceTerritorySlots> _slots = new();
    bool _allTakeoversRequestInProgress;
    bool _allOwnersRequestInProgress;

    UserProfile? Player => UserProfileService?.GetLocalUserProfile();

    public void RequestStaticData(CallbackContainer<List<Territory>>? callbacks) =>
        Query(Dispatcher.GetFromGame(GameServerEndpoints.GET_TERRITORY_STATIC_DATA), new CallbackContainer<bool>(_ =>
        {
            List<Territory>? territories = null;
            if (TryGetAllTerritories(ref territories))
                callbacks?.OnSuccess?.Invoke(territories);
            else
                callbacks?.OnError?.Invoke(new GSError(-1, "Unable to get Territories, data not found", "SERVER", GameServerEndpoints.GET_TERRITORY_STATIC_DATA, GSError.ErrorType.SERVER, null, -1));
        }, callbacks?.OnError), static () => true);

    public void RequestAllTerritoryTakeoversData(CallbackContainer<List<TerritoryTakeover>>? callbacks)
    {
        _allTakeoversRequestInProgress = true;
        Query(Dispatcher.GetFromGame(GameServerEndpoints.GET_ALL_TERRITORY_TAKEOVERS), new CallbackContainer<bool>(_ =>
        {
            _allTakeoversRequestInProgress = false;
            List<TerritoryTakeover>? takeovers = null;
            TryGetAllTerritoryTakeoversData(ref takeovers);
            _takeoversOfAll.AnswerAll(FindTakeover);
            callbacks?.OnSuccess?.Invoke(takeovers);
        }, error =>
        {
            _allTakeoversRequestInProgress = false;
            _takeoversOfAll.FailAll(error);
            callbacks?.OnError?.Invoke(error);
        }), static () => true);
    }

    /// <param name="requiresTakeoverScores">The answer for all territories, if one is on its way, isn't enough.</param>
    public void RequestTerritoryTakeoverData(long territoryId, bool requiresTakeoverScores, CallbackContainer<TerritoryTakeover>? callbacks)
    {
        if (_allTakeoversRequestInProgress && !requiresTakeoverScores)
            _takeoversOfAll.IsNew(territoryId, callbacks);
        else if (_takeovers.IsNew(territoryId, callbacks))
        {
            Ask(GameServerEndpoints.GET_TERRITORY_TAKEOVER, new TerritoryTakeoverRequest { TerritoryId = territoryId }, () =>
            {
                _takeovers.Answer(territoryId, FindTakeover(territoryId));
                _takeoversOfAll.Answer(territoryId, FindTakeover(territoryId));
            }, error =>
            {
                _takeovers.Fail(territoryId, error);
                _takeoversOfAll.Fail(territoryId, error);
            });
        }
    }

    public void RequestAllTerritoryOwnersData(CallbackContainer<List<TerritoryOwner>>? callbacks)
    {
        _allOwnersRequestInProgress = true;
        Query(Dispatcher.GetFromGame(GameServerEndpoints.GET_ALL_TERRITORY_OWNERS), new CallbackContainer<bool>(_ =>
        {
            _allOwnersRequestInProgress = false;
            List<TerritoryOwner>? owners = null;
            TryGetAllTerritoryOwnersData(ref owners);
            _owners.AnswerAll(FindOwner);
            callbacks?.OnSuccess?.Invoke(owners);
        }, error =>
        {
            _allOwnersRequestInProgress = false;
            _owners.FailAll(error);
            callbacks?.OnError?.Invoke(error);
        }), static () => true);
    }

    public void RequestTerritoryOwnerData(long territoryId, CallbackContainer<TerritoryOwner>? callbacks)
    {
        if (_owners.IsNew(territoryId, callbacks) && !_allOwnersRequestInProgress)
        {
            Ask(GameServerEndpoints.GET_TERRITORY_OWNER, new TerritoryOwnerRequest { TerritoryId = territoryId },
                () => _owners.Answer(territoryId, FindOwner(territoryId)), error => _owners.Fail(territoryId, error));
        }
    }

    public void RequestAbandonTerritory(long territoryId, CallbackContainer<bool>? callbacks) => Ask(GameServerEndpoints.ABANDON_TERRITORY,
        new AbandonTerritoryRequest { TerritoryId = territoryId, AllianceId = Player?.AllianceId ?? 0 }, () => callbacks?.OnSuccess?.Invoke(true), callbacks?.OnError);

    public void RequestJoinTakeover(long territoryId, CallbackContainer<bool>? callbacks) =>
        Ask(GameServerEndpoints.JOIN_TERRITORY_TAKEOVER, JoinOf(territoryId), () => callbacks?.OnSuccess?.Invoke(true), callbacks?.OnError);

    /// <summary>Answers with null when the server has spoken of another alliance than the player's.</summary>
    public void RequestCanJoinTakeover(long territoryId, CallbackContainer<CanJoinTakeoverData>? callbacks)
    {
        if (!_joinChecks.IsNew(territoryId, callbacks))
            return;

        var request = JoinOf(territoryId);
        Ask(GameServerEndpoints.CAN_JOIN_TERRITORY_TAKEOVER, request, () =>
        {
            _dataContainer.TryGetCanJoinTakeoverData(territoryId, out var answer);
            _dataContainer.ClearCanJoinTakeoverData();
            _joinChecks.Answer(territoryId, answer?.AllianceId == request.AllianceId ? answer : null);
        }, error => _joinChecks.Fail(territoryId, error));
    }

    public void RequestAllianceTerritorySlots(long allianceId, CallbackContainer<AllianceTerritorySlots>? callbacks)
    {
        if (!_slots.IsNew(allianceId, callbacks))
            return;

        Ask(GameServerEndpoints.GET_ALLIANCE_TERRITORY_SLOTS, new AllianceTerritorySlotsRequest { AllianceId = allianceId }, () =>
        {
            TryGetAllianceTerritorySlots(out var slots);
            _slots.Answer(allianceId, slots);
        }, error => _slots.Fail(allianceId, error));
    }

    public void RequestActiveServices(CallbackContainer<int>? callbacks)
    {
        if (Player is not { HasAlliance: true, IsFetched: true } player)
            Refuse(GameServerEndpoints.GET_ACTIVE_TERRITORY_SERVICES, "The Local UserProfile on client is missing or is not in an alliance", callbacks?.OnError);
        else
            Query(Dispatcher.PostToGame(GameServerEndpoints.GET_ACTIVE_TERRITORY_SERVICES, SyncLevel.None, new TerritoryActiveServicesRequest { UserId = player.UserId }), callbacks, static () => 0);
    }

    public void RequestServiceSlots(long territoryId, CallbackContainer<int>? callbacks) =>
        Query(Dispatcher.PostToGame(GameServerEndpoints.GET_TERRITORY_SERVICE_SLOTS, SyncLevel.None, new TerritoryServiceSlotsRequest { TerritoryId = territoryId }), callbacks, static () => 0);

    public void RequestCanActivateTerritoryService(long territoryId, long serviceId, CallbackContainer<CanActivateTerritoryServiceResponse>? callbacks)
    {
        const string Path = GameServerEndpoints.CAN_ACTIVATE_TERRITORY_SERVICE;
        if (AboutService(Path, territoryId, serviceId, callbacks?.OnError) is not { } request)
            return;

        Query(request, new CallbackContainer<CanActivateTerritoryServiceResponse?>(answer =>
        {
            if (answer != null)
                callbacks?.OnSuccess?.Invoke(answer);
            else
                Refuse(Path, "The Local CanActivateServiceData on client is missing", callbacks?.OnError);
        }, callbacks?.OnError), () =>
        {
            var answer = _dataContainer.CanActivateTerritoryData;
            _dataContainer.ClearCanActivateServiceData();
            return answer;
        });
    }

    public void RequestActivateTerritoryService(long territoryId, long serviceId, CallbackContainer<int>? callbacks)
    {
        if (AboutService(GameServerEndpoints.ACTIVATE_TERRITORY_SERVICE, territoryId, serviceId, callbacks?.OnError) is { } request)
            Dispatch(request, callbacks, () =>
            {
                _dataContainer.TryActivateService(territoryId, serviceId);
                return 0;
            });
    }

    static void Refuse(string path, string why, OnError? onError) => onError?.Invoke(new GSError(400, why, "CLIENT", path, GSError.ErrorType.CLIENT, null, 400));

    TerritoryTakeover? FindTakeover(long territory) => TryGetTerritoryTakeoverData(territory, out var takeover) ? takeover : null;

    TerritoryOwner? FindOwner(long territory) => TryGetTerritoryOwnerData(territory, out var owner) ? owner : null;

    JoinTakeoverRequest JoinOf(long territory) => new() { TerritoryId = territory, AllianceId = Player?.AllianceId ?? 0, UserId = Player?.UserId };

    /// <summary>Null, and a refusal, as long as the player's own profile isn't there.</summary>
    PostRequest? AboutService(string path, long territory, long service, OnError? onError)
    {
        if (Player is { IsFetched: true } player)
            return Dispatcher.PostToGame(path, SyncLevel.None, new TerritoryActivateServiceRequest { TerritoryId = territory, ServiceId = service, UserId = player.UserId });

        Refuse(path, "The Local UserProfile on client is missing", onError);
        return null;
    }

    void Ask<T>(string path, T body, Action onSuccess, OnError? onError) =>
        Dispatch(Dispatcher.PostToGame(path, SyncLevel.None, body), new CallbackContainer<bool>(_ => onSuccess(), onError), static () => true);

    [DataContract]
    struct TerritoryTakeoverRequest
    {
        [DataMember(Name = "territory_id")] public long TerritoryId;
    }

    [DataContract]
    struct TerritoryOwnerRequest
    {
        [DataMember(Name = "territory_id")] public long TerritoryId;
    }

    [DataContract]
    struct TerritoryServiceSlotsRequest
    {
        [DataMember(Name = "territory_id")] public long TerritoryId;
    }

    [DataContract]
    struct AbandonTerritoryRequest
    {
        [DataMember(Name = "territory_id")] public long TerritoryId;
        [DataMember(Name = "alliance_id")] public long AllianceId;
    }

    [DataContract]
    struct JoinTakeoverRequest
    {
        [DataMember(Name = "territory_id")] public long TerritoryId;
        [DataMember(Name = "alliance_id")] public long AllianceId;
        [DataMember(Name = "user_id")] public string? UserId;
    }

    [DataContract]
    struct AllianceTerritorySlotsRequest
    {
        [DataMember(Name = "alliance_id")] public long AllianceId;
    }

    [DataContract]
    struct TerritoryActiveServicesRequest
    {
        [DataMember(Name = "user_id")] public string? UserId;
    }

    [DataContract]
    struct TerritoryActivateServiceRequest
    {
        [DataMember(Name = "territory_id")] public long TerritoryId;
        [DataMember(Name = "service_id")] public long ServiceId;
        [DataMember(Name = "user_id")] public string? UserId;
    }
}
