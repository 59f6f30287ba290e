/*
 * Leads from a server stack to an instance on it, and sets both for the login that follows.
 * Selecting a stack applies its endpoints and requests its game info; the reply fills the instance
 * list, and selecting there switches the instance on LoginSequence and decides whether the go
 * button works. The LOCAL stack skips the request and takes a fixed instance. Both choices are
 * kept in Preferences and preselected on the next visit.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Login;

/// <summary>Lets a developer choose the servers: a stack of them, and one instance of the game there.</summary>
public class EnvironmentSelect : Behaviour
{
    /// <summary>A server on the developer's own network.</summary>
    public const string LocalServerKey = "LOCAL";
    public const string ServerStackPlayerPref = DebugInfo.ServerStackPlayerPref;
    public const string ServerInstancePlayerPref = "selected_instance";
    public const string ServerInstanceNamePlayerPref = "selected_instance_name";

    /// <summary>
    /// The instance taken for the LOCAL stack, which offers no list of instances.
    /// </summary>
    public static int DefaultLocalServerInstanceId = 4;

    [Stored] Dropdown _stackDropdown;
    [Stored] CanvasGroup _stackGroup;
    [Stored] Dropdown _instanceDropdown;
    [Stored] SceneObject _instanceNetworkSpinner;
    [Stored] Button _instanceRetryButton;

    /// <summary>Says where the addresses of that server are written.</summary>
    [Stored] SceneObject _localHint;
    [Stored] Button _goButton;

    readonly LocalServerConfigFactory _localServerConfigFactory = new();
    List<string> _stacks = [];
    /// <summary>
    /// Null from the start of a fetch until a usable reply. The index of the instance dropdown is a
    /// place in its Instances, so both have to come from the same reply.
    /// </summary>
    ProductInfoHolder? _gameInfo;
    bool _isStarted;

    /// <summary>
    /// Empty when the index lies outside the list, as it does before SetupServerStackDropdown has
    /// filled it.
    /// </summary>
    public string SelectedEnvironmentName => _stacks.ElementAtOrDefault(_stackDropdown.SelectedIndex) ?? "";
    static GameSettingsManager Settings => GameSettingsManager.Instance;
    static LoginSequence Login => LoginSequence.Instance;

    protected override void OnCreated()
    {
        Login.Blackboard.SetValue("_envGoButton", _goButton);
        _stackDropdown.OnSelectedOptionChangeEvent += (index, _) => OnServerStackSelectionChanged(index);
        _instanceDropdown.OnSelectedOptionChangeEvent += (index, _) => OnServerInstanceSelectionChanged(index);
        _instanceRetryButton.Clicked.Add(FetchServerInstances);
        _localHint.SetActive(false);
        // Starts as if a request were running, so the go button stays off until there is something
        // to go to.
        ChangeInstanceState(inProgress: true, error: false);
    }

    /// <summary>The lists can be filled only when they have their places.</summary>
    protected override void OnStarted()
    {
        _isStarted = true;
        // The first OnEnabled came before the start and turned back at the flag, so its work is
        // done here. Later ones go straight through.
        OnEnabled();
    }

    protected override void OnEnabled()
    {
        if (!_isStarted)
            return;

        _gameInfo = null;
        // Drops the instance of an earlier visit, which need not exist on the stack chosen now.
        Login.SwitchServerInstance(0);
        SetupServerStackDropdown();
    }

    public void OnServerStackSelectionChanged(int index)
    {
        var stack = SelectedEnvironmentName;
        var isLocal = stack == LocalServerKey;
        // Translations belong to a stack.
        if (!isLocal && Preferences.Has(ServerStackPlayerPref) && Preferences.GetText(ServerStackPlayerPref) != stack)
            LanguageManager.ClearCache();
        // Has to follow the comparison above, which needs the previous stack. Going from LOCAL to
        // another stack clears the translations, as the stored name differs; going to LOCAL does
        // not.
        Preferences.SetText(ServerStackPlayerPref, stack);
        Preferences.Save();

        // Null means that there are no endpoints to apply. The hint, the instance and the
        // environment name then stay as they were.
        if (Settings.SetPrimaryEndpoint(stack) is not { } urls)
            return;
        EndpointHelper.Apply(urls);
        _localHint.SetActive(isLocal);
        if (isLocal)
        {
            // Turns on both the instance dropdown and the go button, so the lines that hide the
            // one and check the other have to come after it.
            ChangeInstanceState(inProgress: false, error: false);
            _instanceDropdown.SceneObject.SetActive(false);
            _goButton.Interactable = !string.IsNullOrEmpty(urls.AuthServerUrl);
            if (!_goButton.Interactable)
                Engine.Log.Warning("Failed to load local server config.");
            Login.SwitchServerInstance(DefaultLocalServerInstanceId);
        }
        else
        {
            FetchServerInstances();
        }

        Hub.Model.ServerInfo.EnvironmentName = stack;
        RumSdkController.SetAppAttribute("zelk.client.environment", stack);
    }

    public void FetchServerInstances()
    {
        ChangeInstanceState(inProgress: true, error: false);
        _gameInfo = null;
        // Needs a selected stack. The names in the list are the keys of AllUrlConfigs, so a
        // selected one is found there.
        var gateway = Settings.AllUrlConfigs[SelectedEnvironmentName].PlatformGatewayServerUrl;
        // The reply itself is only a signal; the data is read from GatewayManager. A failure
        // brings up the retry button, which calls this method again.
        GatewayManager.Instance.RequestGameInfoByUrl($"{gateway}/v2", new CallbackContainer<int>(
            _ => OnGameInfo(GatewayManager.Instance.GameInfo), _ => ChangeInstanceState(inProgress: false, error: true), CallbackErrorHandling.Ignore));
    }

    public void OnServerInstanceSelectionChanged(int index)
    {
        if (_gameInfo?.Product?.Instances is not { } instances)
        {
            Debug.LogError("EnvironmentSelect:OnServerInstanceSelectionChanged() No Data so cannot set instance ID");
            return;
        }

        var instance = instances[index];
        // Keeps the place in the list, not the ID. OnGameInfo reads it back and fits it to the
        // list of that time.
        Preferences.SetInt(ServerInstancePlayerPref, index);
        Preferences.SetText(ServerInstanceNamePlayerPref, instance.Name);
        Preferences.Save();
        Login.SwitchServerInstance((int)instance.Id);
        // A closed instance can be selected and is remembered, but not entered.
        _goButton.Interactable = !instance.IsClosed;
    }

    void SetupServerStackDropdown()
    {
        if (Settings.AllUrlConfigs is not { } stacks)
        {
            Debug.LogError("EnvironmentSelect:SetupServerStackDropdown() No UrlConfigGroup found");
            return;
        }

        // Adds to the shared configurations, so on a later visit the entry is there already and is
        // kept.
        stacks.TryAdd(LocalServerKey, _localServerConfigFactory.CreateCustomUrlConfig());
        _stacks = stacks.Keys.Order(StringComparer.Ordinal).ToList();
        // IndexOf gives -1 for a remembered stack that is no longer listed, and Max turns that
        // into 0, the first stack. With nothing remembered, the current endpoint is looked for.
        _stackDropdown.SetPlainOptions(_stacks, Math.Max(0, _stacks.IndexOf(Preferences.GetText(ServerStackPlayerPref, EndpointHelper.Endpoint))));
    }

    void OnGameInfo(ProductInfoHolder? gameInfo)
    {
        // A missing reply, a missing product and an empty list all end in the error state with its
        // retry button.
        if (gameInfo?.Product is not { Instances.Count: > 0 } product)
        {
            Debug.LogError(gameInfo == null
                ? "LoginUtils:FetchServerInstances() GameInfo is NULL"
                : "LoginUtils:FetchServerInstances() No Available Server Instances - Contact Platform!");
            ChangeInstanceState(inProgress: false, error: true);
            return;
        }

        // Set before the list is filled, because the handler of a selection reads it.
        _gameInfo = gameInfo;
        ChangeInstanceState(inProgress: false, error: false);
        // With 3 instances, a remembered 7 becomes 2. The check above ensures at least one
        // instance; with none the upper bound would be -1 and Math.Clamp would throw.
        var last = Math.Clamp(Preferences.GetInt(ServerInstancePlayerPref), 0, product.Instances.Count - 1);
        _instanceDropdown.SetPlainOptions(product.Instances.Select(instance => $"{instance.Name} ({instance.InstanceStatus})"), last);
    }

    /// <summary>
    /// Shows one of three things: the spinner while in progress, the retry button after an error,
    /// or else the list.
    /// </summary>
    void ChangeInstanceState(bool inProgress, bool error)
    {
        _instanceDropdown.SceneObject.SetActive(!inProgress && !error);
        _instanceNetworkSpinner.SetActive(inProgress);
        _instanceRetryButton.SceneObject.SetActive(error);
        // Locking the stacks during a request keeps a reply from meeting another selected stack.
        // They open again after an error too, so that another one can be tried.
        _stackGroup.Interactable = _goButton.Interactable = !inProgress;
    }
}
