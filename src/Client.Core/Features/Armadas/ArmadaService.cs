using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>Attacks for which fleets gather at a point and strike one target at a fixed time: a player's own fleets, or one fleet of each member of an alliance.</summary>
public partial class ArmadaService : GSService, IBinaryDataContainer<EntityGroup, Type>
{
    const float TickStep = 1;

    readonly ArmadaEventContainer _events = new();
    readonly ArmadaDataContainer _armadas;

    /// <summary>What the last reply has created.</summary>
    ArmadaAttack? _created;

    bool _needsAlliance;

    public ArmadaService(ServerContext ctx) : base(ctx)
    {
        _armadas = new ArmadaDataContainer(_events, ctx.Internals.NewFlagsHandler as INewFlagsHandler<NewFlagType>, SetBasicData, Release);
        Begin();
    }

    UserProfileService? UserProfileService => field ??= Services.GetService<UserProfileService>();
    SystemService? SystemService => field ??= Services.GetService<SystemService>();
    DeploymentService? DeploymentService => field ??= Services.GetService<DeploymentService>();
    FleetService? FleetService => field ??= Services.GetService<FleetService>();
    ScanningService? ScanningService => field ??= Services.GetService<ScanningService>();
    SpecService? SpecService => field ??= Services.GetService<SpecService>();
    GameWorldService? GameWorldService => field ??= Services.GetService<GameWorldService>();
    AllianceServerService? AllianceService => field ??= Services.GetService<AllianceServerService>();
    AllianceContainerService? AllianceContainerService => field ??= Services.GetService<AllianceContainerService>();

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type == Type.ArmadaAttack)
        {
            _created = _armadas.Add(ArmadaAttackResponse.Parser.ParseFrom(entityGroup.Group).ArmadaAttack);
            return;
        }

        var armadas = ArmadaAttackListResponse.Parser.ParseFrom(entityGroup.Group).ArmadaAttackList;
        switch (entityGroup.Type)
        {
            case Type.ArmadaAttackSystemList:
                _armadas.Show(armadas);
                break;
            case Type.ArmadaAttackUserList:
                _armadas.Renew(armadas, ArmadaDataContainer.IsOwn);
                break;
            case Type.ArmadaAttackAllianceAttackingList:
                _armadas.Renew(armadas, static side => side == ArmadaRelationType.OwnedByLocalPlayerAlliance);
                _armadas.ForgetOldFlags(NewFlagType.AllianceAttackingArmadas);
                break;
            case Type.ArmadaAttackIncomingThreatList:
                _armadas.Renew(armadas, ArmadaDataContainer.IsThreat);
                _armadas.ForgetOldFlags(NewFlagType.AllianceDefendingArmadas);
                break;
        }
    }

    /// <summary>By now the reply's fleets and stations are known.</summary>
    public void HandleResponseData(Type type)
    {
        foreach (var armada in _armadas.All)
            SetSystemData(armada);
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        Hear(ref DeploymentEvents.OnCourseStartEvent, OnCoursesChanged);
        Hear(ref DeploymentEvents.OnCourseEndEvent, OnCoursesChanged);
        Hear(ref NetworkCoreEvents.PersistentConnectionStateChangedEvent, OnConnectionChanged);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, OnAllianceChanged);
        ((GameServerModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, Type.ArmadaAttackSystemList, Type.ArmadaAttackUserList,
            Type.ArmadaAttackAllianceAttackingList, Type.ArmadaAttackIncomingThreatList, Type.ArmadaAttack);
        Services.GetService<NotificationsService>()?.AddPostProcessor(NotificationProducerType.Armada, OnNotifications);
        _needsAlliance = true;
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        Services.GetService<NotificationsService>()?.RemovePostProcessor(NotificationProducerType.Armada);
    }

    protected override void Tick()
    {
        if (!_gateKeeper.CanPass((float)Clock.RealTime))
            return;

        if (_needsAlliance && UserProfileService is { InitialUpdateComplete: true } profiles && profiles.GetLocalUserProfile() is { IsFetched: true } player)
        {
            _needsAlliance = false;
            if (player.HasAlliance)
            {
                RequestAllianceAttackingArmadas(null);
                RequestAllianceDefendingArmadas(null);
            }
        }

        // Mostly there are none.
        if (_armadas.All.Count > 0)
            TickArmadas();
        if (ScanningService?.TargetDataCache is { IsValid: true } target)
            Refresh(target);
        _events.FireEvents();
    }

    /// <summary>Markers would have to catch up with what happened meanwhile, so they vanish, and come back with the system.</summary>
    protected override void OnApplicationPause(bool paused)
    {
        if (!paused)
        {
            SystemService?.RefreshActiveSystem();
            return;
        }

        _armadas.Show([]);
        _events.SkipRemovedAnimation = true;
        _events.FireEvents();
    }

    void TickArmadas()
    {
        // Which alliance is the player's own isn't known when the first ones come in, and they may join or leave one at any time.
        foreach (var armada in _armadas.All)
        {
            if (armada is { Owner: { } owner, TargetAllianceProfile: { } target })
                armada.SetUserProfiles(owner, target, AllianceService?.GetLocalAllianceProfileId() ?? 0);
        }

        _armadas.Tick();
        foreach (var armada in _armadas.OnView)
            if (armada.MemberFleetIds.Count(id => DeploymentService?.IsKnownFleet(id) == true) != armada.MemberFleets.Count)
                SetFleets(armada);
    }

    /// <summary>The engagement screens show it while armadas come and go.</summary>
    void Refresh(BattleTargetData target)
    {
        target.CurrentArmadaImmunityState = GetImmunity(target);
        var leadsOne = _armadas.Own.Any();
        if (target.HasActiveArmada == leadsOne)
            return;
        target.HasActiveArmada = leadsOne;
        target.TriggerUpdated();
    }

    void Begin()
    {
        _gateKeeper.Initialize(TickStep, (float)Clock.RealTime);
        if (Services.GetService<RealtimeService>() is not { } pushes)
            return;
        pushes.RegisterDataByTargetListener("armada_attack:change", OnChangePushed);
        pushes.RegisterDataByTargetListener("armada_attack:delete", OnDeletePushed);
    }

    void OnChangePushed(RealtimeDataPayload payload)
    {
        if (!string.IsNullOrEmpty(payload?.Data) && RealtimeJsonHelper.TryParseJsonData<ArmadaAttackJSON>(IncrementalJsonParsing, payload.Data, out var armada))
            SetSystemData(_armadas.AddOnView(new ArmadaAttack(armada)));
    }

    void OnDeletePushed(RealtimeDataPayload payload)
    {
        if (string.IsNullOrEmpty(payload?.Data))
            return;
        if (long.TryParse(payload.Data, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id))
            _armadas.Remove(id);
        else
            Debug.LogErrorFormat("An armada is over whose id can't be read: {0}", payload.Data);
    }

    void OnNotifications(List<Notification> notifications)
    {
        foreach (var news in notifications.Select(static notification => notification.ArmadaParams).Where(static news => news?.ArmadaAttack != null))
        {
            if (news.ArmadaNotificationType == NotificationArmadaType.ArmadaCreate)
                news.ArmadaAttack = _armadas.Add(news.ArmadaAttack);
            else
            {
                // The last word about an armada still tells whose it was.
                SetBasicData(news.ArmadaAttack);
                _armadas.Remove(news.ArmadaAttack.Id);
            }
        }
    }

    /// <summary>The sync that follows tells which armadas are left.</summary>
    void OnConnectionChanged(WebSocketsBase service, GSPersistentConnectionState state)
    {
        if (service is RealtimeService && state == GSPersistentConnectionState.Connected)
            _armadas.MissNews();
    }

    /// <summary>Whoever leaves takes their fleets along. Where these waited, others may still gather.</summary>
    void OnAllianceChanged()
    {
        var left = _armadas.All.Where(static armada => armada.IsJoinedByLocalPlayer && !ArmadaDataContainer.IsOwn(armada.RelationType)).ToList();
        if (left.Count == 0)
            return;
        left.ForEach(armada => _armadas.Remove(armada.Id));
        SystemService?.RefreshActiveSystem();
    }

    void OnCoursesChanged(List<CourseData> courses)
    {
        foreach (var course in courses)
            if (DeploymentService?.GetDeployedFleet(course.FleetID)?.ActiveArmadaAttack is { } armada)
                SetFleets(armada);
    }
}
