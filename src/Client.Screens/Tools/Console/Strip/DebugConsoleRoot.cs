namespace Vantro.Client.Tools;

/// <summary>What developers have over the game the whole time: a handle at its edge, which leads to their tools, and the errors since the start.</summary>
public sealed class DebugConsoleRoot : Behaviour
{
    [Stored] Button _toolsButton;

    /// <summary>Shows on the handle once something went wrong.</summary>
    [Stored] SceneObject _fault;
    [Stored] ElementPicker _picker;

    ToolList? _tools;

    public bool IsInGame { get; private set; }
    public ElementPicker Picker => _picker;
    public ErrorLog Errors { get; } = new();

    /// <summary>Made when somebody first wants one of them: nobody waits for them at the start.</summary>
    public ToolList Tools
    {
        get
        {
            if (_tools == null)
            {
                _tools = Instantiate(PackagedResources.Require<SceneObject>("DebugTools"), Transform).GetComponent<ToolList>()!;
                _tools.Transform.SiblingIndex = 0;
            }

            return _tools!;
        }
    }

    protected override void OnCreated()
    {
        _toolsButton.Clicked.Add(() => Tools.Toggle());
        LifecycleManagerEvents.GameSessionStartedEvent += BeginGame;
        LifecycleManagerEvents.GameSessionEndedEvent += EndGame;
        Errors.Changed += ShowErrors;
    }

    protected override void OnUpdate()
    {
        for (var key = Key.F1; key < Key.F12; key++)
        {
            if (Keyboard.WentDown(key))
                Tools.Press(key);
        }
    }

    protected override void OnDestroyed()
    {
        Errors.Dispose();
    }

    void BeginGame() => IsInGame = true;
    void EndGame() => IsInGame = false;
    void ShowErrors() => _fault.SetActive(Errors.Errors.Count > 0);
}
