using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ServerTransfer;

/// <summary>The servers of the game by region, what the way to another one costs the player, and how far it has got. There is one, made anew for each use.</summary>
public class ServerTransferContext : IBackButtonContext
{
    readonly ServerTransferLocaleSettings _localeSettings;
    readonly List<GenericButtonContext> _dropdownRegions = [];
    readonly Dictionary<uint, List<ServerTransferListItemContext>> _serverDictionary = [];
    readonly List<ServerTransferListItemContext> _filteredServerList = [];
    readonly List<Instance> _watchedServers = [];
    readonly GenericHudResourcesData _hudResourceData = new();

    ProductInfoHolder? _gameInfo;
    ResourceCostData? _serverTransferCostData;
    bool _tokenAcquirableInStore;
    int _selectedRegionIndex;

    ServerTransferContext(ServerTransferLocaleSettings localeSettings) => _localeSettings = localeSettings;

    /// <summary>The list shows another region, or a whole one again.</summary>
    public HubEvent DropdownFilterChangedEvent;

    /// <summary>The list shows what a search has found.</summary>
    public HubEvent FilteredServerListEvent;
    public HubEvent ResourcesUpdated;

    public List<ServerTransferListItemContext> Servers => _filteredServerList;
    public List<GenericButtonContext> DropdownData => _dropdownRegions;
    public GenericHudResourcesData HudResourceData => _hudResourceData;
    public LocaleTextContext HomeRegionContext { get; private set; } = new();
    public LocaleTextContext HomeServerContext { get; private set; } = new();
    public LocaleTextContext CurrentServerContext { get; private set; } = new();

    /// <summary>The progress of the move that the platform tells.</summary>
    public ProgressData RealProgressData { get; } = new();

    /// <summary>The one that players see.</summary>
    public ProgressData ThrottledProgressData { get; } = new();

    /// <summary>Whether an event takes the player away, or back again.</summary>
    public bool IsTempServerTransfer { get; private set; }

    /// <summary>Whether the way leads to the rival.</summary>
    public bool IsOnRivalServer { get; private set; }

    /// <summary>Where the player is.</summary>
    public uint CurrentId => Product?.CurrentServerInstanceId ?? 0;

    /// <summary>Where the way leads; 0 before a move.</summary>
    public uint DestinationId { get; set; }

    public GenericButtonContext? ButtonContext => null;
    public Action? OnBackButtonClicked { get; set; }

    public int SelectedRegionIndex
    {
        get => _selectedRegionIndex;
        set
        {
            if (value == _selectedRegionIndex || value < 0 || value >= _dropdownRegions.Count)
                return;
            _selectedRegionIndex = value;
            UpdateSelectedRegionServerList(SelectedRegionCode);
        }
    }

    public uint SelectedRegionCode => Product?.GetUniqueRegions().ElementAtOrDefault(_selectedRegionIndex) ?? 0;
    public LocaleTextContext? SelectedRegionTextContext => _dropdownRegions.ElementAtOrDefault(_selectedRegionIndex)?.MainTextContext;

    Product? Product => _gameInfo?.Product;

    public static ServerTransferContext GenerateContext(ServerTransferLocaleSettings localeSettings) => new(localeSettings);

    public void SetupProgressData(float shortestTime)
    {
        (RealProgressData.MinValue, RealProgressData.CurrentValue, RealProgressData.MaxValue) = (0, 0, 100);
        (ThrottledProgressData.MinValue, ThrottledProgressData.CurrentValue, ThrottledProgressData.MaxValue) = (0, 0, shortestTime);
        RealProgressData.DirtyFlagsObservable.EnableImmediateMode = ThrottledProgressData.DirtyFlagsObservable.EnableImmediateMode = true;
    }

    public void Initialise(ProductInfoHolder? gameInfo, bool isTempServerTransfer, bool isOnRivalServer)
    {
        (_gameInfo, IsTempServerTransfer, IsOnRivalServer) = (gameInfo, isTempServerTransfer, isOnRivalServer);
        WatchServers();
        BuildHudResourceData();
        BuildDropdownData();
        BuildInstanceScrollListData();
        UpdateSelectedRegionServerList(Product?.HomeInstance?.Region.Num ?? 0);
    }

    public IReadOnlyList<Instance> GetServerInstances()
    {
        if (Product is { } product)
            return product.Instances;

        Debug.LogError("Cannot get Server Instances, data is null. Ensure Context is Initialized.");
        return [];
    }

    public void UpdateSelectedRegionServerList(uint region)
    {
        _filteredServerList.Clear();
        _filteredServerList.AddRange(_serverDictionary.GetValueOrDefault(region) ?? []);
        DropdownFilterChangedEvent.Raise();
    }

    /// <param name="serverIndices">Places among all servers of the region, in the platform's order. Without any, all of them are shown.</param>
    public void FilterServerList(List<int>? serverIndices)
    {
        if (serverIndices is not { Count: > 0 })
        {
            ClearServerListFilter();
            return;
        }

        var region = SelectedRegionCode;
        var servers = GetServerInstances().Where(server => server.Region.Num == region).ToList();
        var rows = _serverDictionary.GetValueOrDefault(region) ?? [];
        _filteredServerList.Clear();
        _filteredServerList.AddRange(serverIndices.Where(index => index >= 0 && index < servers.Count)
            .Select(index => rows.Find(row => row.TargetInstance.Id == servers[index].Id)).OfType<ServerTransferListItemContext>());
        FilteredServerListEvent.Raise();
    }

    public void ClearServerListFilter() => UpdateSelectedRegionServerList(SelectedRegionCode);

    /// <summary>A list that outlives a new start of the game watches the new servers only.</summary>
    void WatchServers()
    {
        _watchedServers.ForEach(server => server.DirtyFlagsObservable.Unsubscribe(OnServerChanged));
        _watchedServers.Clear();
        _watchedServers.AddRange(Product?.Instances ?? []);
        _watchedServers.ForEach(server => server.DirtyFlagsObservable.Subscribe(OnServerChanged));
    }

    void OnServerChanged(int flags) => _filteredServerList.ForEach(static row => row.UpdateServerTransferStatus());

    /// <summary>The way costs the player something else now.</summary>
    void OnLevelChanged(int rise)
    {
        BuildHudResourceData();
        foreach (var row in _serverDictionary.Values.SelectMany(static rows => rows))
        {
            (row.TokenCostData, row.TokenAcquirableInStore) = (_serverTransferCostData, _tokenAcquirableInStore);
            row.UpdateServerTransferStatus();
        }

        ResourcesUpdated.Raise();
    }

    void BuildHudResourceData()
    {
        // A new start of the game has dropped all who listened.
        UserProfileEvents.OnLocalUserLevelChangedEvent += OnLevelChanged;
        _hudResourceData.Clear();
        _serverTransferCostData = null;
        if (LocalPlayer.Profile is not { } player || SpecManager.Instance.GetServerTransferConfig()?.GetServerTransferCost(player.Level, out _tokenAcquirableInStore) is not { Spec: { } spec } cost)
            return;

        var owned = PlayerResourcesManager.Instance.TryGetOwnedResourceByID(cost.ResourceId, out var resource) ? resource : new ResourceData(spec, 0);
        _serverTransferCostData = new ResourceCostData(new ResourceData(spec, cost.ResourceAmt), owned);
        _hudResourceData.UpdateData([new HudResourceData(owned)], null);
    }

    void BuildDropdownData()
    {
        _dropdownRegions.Clear();
        _dropdownRegions.AddRange((Product?.GetUniqueRegions() ?? []).Select(region => Label(Named(_localeSettings.ServerRegionContext, region))));
        _selectedRegionIndex = Math.Max(0, Product?.GetUniqueRegions().IndexOf(Product.HomeInstance?.Region.Num ?? 0) ?? 0);
    }

    void BuildInstanceScrollListData()
    {
        _serverDictionary.Clear();
        _filteredServerList.Clear();
        if (Product is not { HomeInstance: { } home } product)
            return;

        HomeRegionContext = Named(_localeSettings.ServerRegionContext, home.Region.Num);
        HomeServerContext = Named(_localeSettings.ServerNameContext, home.Id);
        CurrentServerContext = Named(_localeSettings.ServerNameContext, product.CurrentServerInstanceId);
        foreach (var region in product.Instances.Where(static server => !server.IsClosed).GroupBy(static server => server.Region.Num))
            _serverDictionary[region.Key] = region.Select(server => RowOf(server, home))
                .OrderBy(static row => row.LocalisedTargetServerName, StringComparer.Create(LocaleUtilities.GetCurrentCulture(), false)).ToList();
    }

    ServerTransferListItemContext RowOf(Instance server, Instance home)
    {
        var name = Named(_localeSettings.ServerNameContext, server.Id);
        var row = new ServerTransferListItemContext
        {
            TargetInstance = server, HomeInstance = home, TokenCostData = _serverTransferCostData, TokenAcquirableInStore = _tokenAcquirableInStore, LocaleSettings = _localeSettings,
            TargetServerNameTextContext = name, TargetServerRegionTextContext = Named(_localeSettings.ServerRegionContext, server.Region.Num),
            HomeServerNameTextContext = HomeServerContext, HomeServerRegionTextContext = HomeRegionContext, LocalisedTargetServerName = LocaleUtilities.Localize(name, false, false),
            TransferButtonContext = Label(_localeSettings.TransferButtonContext), UnavailableButtonContext = Label(_localeSettings.UnavailableButtonContext)
        };
        row.UpdateServerTransferStatus();
        return row;
    }

    static LocaleTextContext Named(LocaleTextContext text, uint number) => new(text) { OverrideBaseIdentifier = true, IdentifierParameters = [number] };

    static GenericButtonContext Label(LocaleTextContext text) => new()
    {
        OverrideLabelConfiguration = true, LayoutType = ButtonLayoutType.LabelOnly, AppearanceType = ButtonAppearanceType.Secondary, MainTextContext = text
    };
}
