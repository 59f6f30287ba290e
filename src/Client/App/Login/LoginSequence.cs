using System;
using Vantro.Engine.Login.Developers;

namespace Vantro.Orvex.Login;

/// <summary>
/// The host of the way into the game. A behaviour graph runs its steps; they meet here, with the stage that the player sees, the
/// screens, and the one record of what went wrong.
/// </summary>
public partial class LoginSequence : Behaviour
{
    /// <summary>The numbers find the titles.</summary>
    public enum LoginStage
    {
        LoadingEndpoints, Localization, Environment, LoadingAssets, LoginDetails, LoadingGame, Login2_0, CheckMaintenance, CloudStorageCheck
    }

    public const string AuthSource = "android";

    static LoginSequence _instance = null!;

    [Stored] Canvas _mainCanvas;
    [Stored] Blackboard _bb;
    [Stored] SectionID _nextSection = SectionID.Starbase_Exterior;
    [Stored(Optional = true)] EnvironmentSelect? _environmentSelect;
    [Stored(Optional = true)] LoginMenu? _loginMenu;
    [Stored] Loading _loading;
    [Stored] LocalizationLoginData _localizationLoginData;
    [Stored] LoginErrorPopup _errorPopup;
    [Stored] GDPRHandler _gdprHandler;
    [Stored] VisibilityController _gdprVisibilityController;
    [Stored] TOSWidget _tosWidget;
    [Stored] VisibilityController _tosCanvas;
    [Stored(Optional = true)] HalvaneLoginWidget? _halvaneLoginWidget;
    [Stored(Optional = true)] VisibilityController? _halvaneLoginCanvas;
    [Stored] GenericButtonWidget _continueButton;
    [Stored(Optional = true)] Button? _refreshButton;

    LoginStage _loginStage = LoginStage.LoadingEndpoints;
    GenericButtonContext? _buttonContext;

    /// <summary>The request of which the line below the bar tells; null for none.</summary>
    HttpRequest? _told;

    public event Action<LoginStage>? OnLoginStateChanged;

    /// <summary>Null outside of the login section.</summary>
    public static LoginSequence Instance => _instance;

    public string SelectedEnvironmentName => _environmentSelect == null ? "" : _environmentSelect.SelectedEnvironmentName;

    public SectionID NextSection { get => _nextSection; set => _nextSection = value; }
    public EnvironmentSelect? EnvironmentSelectScreen => _environmentSelect;
    public LoginMenu? LoginMenuScreen => _loginMenu;
    public Loading LoadingScreen => _loading;
    public Blackboard Blackboard => _bb;
    public LoginErrorPopup ErrorPopup => _errorPopup;
    public LocalizationLoginData LocalizationData => _localizationLoginData;
    public LoginError ErrorHolder => _bb.GetValue<LoginError>(LoginError.BlackboardName)!;
    public bool UserInputValidDetails => _loginStage == LoginStage.LoginDetails && _loginMenu is { UserInputValidDetails: true };

    /// <summary>Setting a stage starts its steps afresh, also when it is the same.</summary>
    public LoginStage CurrentLoginStage
    {
        get => _loginStage;
        set
        {
            PostLoginStage($"Current Login Stage Changed : {value}");
            _loginStage = value;
            OnLoginStateChanged?.Raise(value);
            OpenDeveloperScreen(value);
            Show(_environmentSelect, value == LoginStage.Environment);
            Show(_loginMenu, value == LoginStage.LoginDetails);
            Show(_loading, value is not (LoginStage.Environment or LoginStage.LoginDetails));
            _localizationLoginData.LoadingStageTitles[(int)value].Set(_loading.LoginStageText);
            _mainCanvas.Mode = value == LoginStage.Environment ? CanvasMode.Overlay : CanvasMode.Camera;
        }
    }

    public static void PostLoginStage(string flowName) => Hub.AnalyticsSystem.PostTutorialEvent(
        AnalyticsTarget.Halvane, "Login Stage", (int)Clock.SinceSceneLoaded, false, "initial", flowName);

    /// <summary>The server on which the account is looked for. False when it is that one already.</summary>
    public bool SwitchServerInstance(int newInstanceId)
    {
        var server = Hub.Model.ServerInfo;
        if (newInstanceId == server.InstanceId)
            return false;

        HalvanePlatform.LeaveErrorReportingBreadcrumb($"Switching from InstanceId {server.InstanceId} to InstanceId {newInstanceId}");
        server.InstanceId = newInstanceId;
        return true;
    }

    /// <summary>Every request of the login tells here how often it was tried; its end is told as (0, 0).</summary>
    public void UpdateLoginInfo(int currentRetry, int maxRetry)
    {
        // The screens may go before the steps that end with them.
        if (_loading == null)
            return;

        if (currentRetry < 1)
            _localizationLoginData.InfoText.Set(_loading.InfoText);
        else
            _localizationLoginData.RequestRetryText.Set(_loading.InfoText, "");
    }

    public void OnRefreshButtonClick()
    {
        if (_loginStage == LoginStage.Login2_0)
            return;

        _errorPopup.Close();
        LoginUtils.ResetLoginSessionBlackboardVariables();
        CurrentLoginStage = LoginStage.LoadingEndpoints;
    }

    /// <summary>Suits a section without a scene of its own: this one stays until the next scene comes.</summary>
    public void MakeWay() => _mainCanvas.SceneObject.SetActive(false);

    protected override void OnCreated()
    {
        PostLoginStage("LoginSequence Awake");
        if (_instance == null)
            _instance = this;
        if (ErrorHolder == null)
            _bb.SetValue(LoginError.BlackboardName, new LoginError());

        _localizationLoginData.InfoText.Set(_loading.InfoText);
        _loading.BuildNumberText = Versioning.GetGameVersion();
        if (_refreshButton != null)
            _refreshButton.SceneObject.SetActive(false);
    }

    protected override void OnEnabled()
    {
        VantroHttpClient.IsWaitedFor = true;
        Hear(ref RequestDispatcherMetrics.OnRepeated, TellOfRepetition);
        Hear(ref RequestDispatcherMetrics.OnLate, TellOfWaiting);
        Hear(ref RequestDispatcherMetrics.OnParsingFinished, TellOfReply);
    }

    protected override void OnDisabled()
    {
        VantroHttpClient.IsWaitedFor = false;
        if (_tosCanvas != null)
            _tosCanvas.Hide();
    }

    protected override void OnDestroyed()
    {
        if (_instance == this)
            _instance = null!;
    }

    /// <summary>Some wait for replies that no step of the login has asked for.</summary>
    void TellOfRepetition(HttpRequest request)
    {
        _told = request;
        UpdateLoginInfo(request.CurrentRetries, request.MaxRetries);
    }

    void TellOfWaiting(HttpRequest request)
    {
        _told = request;
        _localizationLoginData.RequestWaitText.Set(_loading.InfoText, "");
    }

    void TellOfReply(HttpResponse response, GSError? error)
    {
        if (error == null && response?.Request == _told && _told != null)
        {
            _told = null;
            UpdateLoginInfo(0, 0);
        }
    }

    /// <summary>Only developers see these screens, so nobody else waits for them.</summary>
    void OpenDeveloperScreen(LoginStage stage)
    {
        if (stage == LoginStage.Environment && _environmentSelect == null)
            _environmentSelect = Open<EnvironmentSelect>();
        else if (stage == LoginStage.LoginDetails && _loginMenu == null)
            _loginMenu = Open<LoginMenu>();
    }

    /// <summary>Shows what developers choose, over the menu.</summary>
    public SceneObject OpenDebugCanvas()
    {
        var canvas = Open<LoginDebugCanvas>().SceneObject;
        canvas.Transform.SiblingIndex = _loginMenu!.SceneObject.Transform.SiblingIndex;
        return canvas;
    }

    /// <summary>Lies above the loading screen and below the windows that say what went wrong.</summary>
    T Open<T>() where T : Behaviour
    {
        var screen = Instantiate(PackagedResources.Require<SceneObject>($"Login/{typeof(T).Name}"), _mainCanvas.SceneObject.Transform);
        screen.Transform.SiblingIndex = _loading.SceneObject.Transform.SiblingIndex + 1;
        return screen.GetComponent<T>()!;
    }

    static void Show(Behaviour? screen, bool isShown)
    {
        if (screen != null)
            screen.SceneObject.SetActive(isShown);
    }
}
