using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>Ties the model of a module to what it stands for: its data, its close-up camera, and where things float over it.</summary>
public class ModuleVisualData : Behaviour
{
    [Stored(Optional = true)] FrameProvider? _zoomCameraFrame;
    [Stored] Transform _uiBeaconAnchor;
    [Stored] Vector3 _uiFloatyBeaconScale = Vector3.One;
    [Stored] Transform _uiDetailAnchor;
    [Stored] Transform _focusBuildingAnchor;

    StarbaseSpec? _configData;

    public HubEvent OnRequestHarvestResources;

    public FrameProvider? ZoomCameraFrame => _zoomCameraFrame;

    /// <summary>Where the icon hangs.</summary>
    public Transform UiBeaconAnchor => _uiBeaconAnchor;

    /// <summary>Where the label hangs.</summary>
    public Transform UiDetailAnchor => _uiDetailAnchor;

    /// <summary>What the camera of the half looks at when it is brought here.</summary>
    public Vector3 FocusBuildingAnchor => _focusBuildingAnchor.Position;

    public ModuleData ModuleData { get; private set; } = null!;
    public ModuleIconContext ModuleIconContext { get; private set; } = null!;
    public StarbaseSpec? ConfigData => _configData;
    public int ModuleID => (int)(_configData?.Id ?? 0);
    public StarbaseModuleSection ModuleSection => (StarbaseModuleSection)(_configData?.Section ?? 0);

    public void BindConfigurationData(StarbaseSpec moduleConfig, int level, ModuleData moduleData)
    {
        _configData = moduleConfig;
        ModuleData = moduleData;
        ModuleIconContext = new ModuleIconContext { ModuleData = moduleData, ContainerScale = _uiFloatyBeaconScale };
        AddFTUEComponent();
    }

    /// <summary>Whether the player meant the model: nothing was dragged, no button lies above, and the tutorial agrees.</summary>
    public static bool IsTap(SceneObject model) => !Gestures.IsPanning && !Gestures.IsBlocked && !RaycastTouchValidator.RayCastBlockersValid(Mouse.Position)
        && TutorialManager.VerifyAndHandleTutorialItemClicked(model, true);

    /// <summary>A tap on the model.</summary>
    public void SelectModule()
    {
        if (!IsTap(SceneObject))
            return;

        GameEvents.STARBASE_MODULE_SELECTED.Post();
        StarbaseManager.Instance.Tap(ModuleData, fromMainFloaty: false);
    }

    public void AddFTUEComponent()
    {
        var marker = GetComponent<Tutorial3dComponent>() ?? SceneObject.AddComponent<Tutorial3dComponent>();
        (marker.MaskSettings, marker.TutorialId) = (TutorialManager.Instance.ModuleMaskSettings, TutorialManager.Instance.GetModuleTutorialID(ModuleData));
    }

    public void TriggerRequestResourceHarvestEffect() => OnRequestHarvestResources.Raise();

    protected override void OnCreated()
    {
        if (_zoomCameraFrame == null)
            _zoomCameraFrame = SceneObject.GetComponentInChildren<FrameProvider>(includeInactive: true);
        if (GetComponent<Collider>() == null)
            return;

        var broadcaster = SceneObject.AddComponent<ColliderEventBroadcaster>();
        broadcaster.OnClick.Add(SelectModule);
    }
}
