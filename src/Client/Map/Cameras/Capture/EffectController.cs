/*
 * Keeps a blurred copy of the screen for shaders to read, and follows changes of section to set
 * the primary camera and the see-through hulls. BlurFrame renders the cameras into a small grab,
 * blurs it and publishes the result as a global texture. The constructor makes the rig's camera
 * the primary one and subscribes to the section events; the handlers then switch to the map's
 * camera on the way in and back on the way out. Dispose ends the subscriptions and frees the
 * textures.
 */
using System;
using System.Linq;

namespace Vantro.Client.CameraController;

/// <summary>The blurred picture behind a change of view, and what sections change in how all is drawn: the camera that counts, and what is seen through.</summary>
public class EffectController : IDisposable
{
    const int BlurIterations = 3;
    const float BlurSpread = 3;

    /// <summary>Hulls give way to a ship that the player works at.</summary>
    const string ShipAlpha = "ENABLE_SHIP_ALPHA";

    static readonly int ShipAlphaMultiplier = NameHash.Of("_ShipAlphaMultiplier");
    static readonly int IsWorkedAt = NameHash.Of("_IsWorkedAt");
    static readonly int GlobalBlurId = NameHash.Of("_GlobalBlur");

    readonly CameraController _rig;
    GaussianBlur? _blur;
    RenderTexture? _grab;

    static SectionManager Sections => Hub.SectionManager;

    public EffectController(CameraController rig)
    {
        _rig = rig;
        CameraUtility.CurrentPrimaryCamera = rig.PrimaryCamera;
        if (!Hub.Initialized)
            return;

        Sections.OnEnterSection += OnEnterSection;
        Sections.OnLeaveSection += OnLeaveSection;
    }

    /// <summary>Takes a blurred picture of what the player sees now, for all who show it.</summary>
    public void BlurFrame()
    {
        var cameras = Camera.All.Where(static camera => camera.Target == null).ToArray();
        // A screen narrower than four pixels would give a target width of 0 when divided by the
        // quarter factor.
        if (GraphicsDevice.Current is not { } device || cameras.Length == 0 || Screen.Width < (int)DownsampleFactor.Quarter)
            return;

        // Blur and grab are kept from call to call and made anew only when the screen has another
        // size. At 1920 by 1080 both work at 480 by 270.
        if (_blur == null || (_blur.Width, _blur.Height) != (Screen.Width, Screen.Height))
        {
            Release();
            _blur = new GaussianBlur(DownsampleFactor.Quarter, Screen.Width, Screen.Height) { WriteAlphaOne = true };
            _grab = new RenderTexture(_blur.TargetWidth, _blur.TargetHeight) { Name = "screen grab" };
        }

        device.Render(cameras, _grab!);
        _blur.Blur(_grab!, BlurIterations, BlurSpread);
        Shader.Globals.SetTexture(GlobalBlurId, _blur.Result);
    }

    /// <param name="strength">From 0 to 1: how much of all other hulls has given way.</param>
    public static void ClearView(SceneObject? ship, float strength)
    {
        // Without the keyword the strength no longer matters, so it is not written here. The ship
        // is not looked at either, which lets OnLeaveSection pass null.
        if (strength <= 0)
        {
            Shader.GlobalKeywords.Remove(ShipAlpha);
            return;
        }

        Shader.GlobalKeywords.Add(ShipAlpha);
        if (ship != null)
            ship.GetComponentsInChildren<Renderer>().ForEach(static part => part.Values.SetFloat(IsWorkedAt, 1));
        Shader.Globals.SetFloat(ShipAlphaMultiplier, strength);
    }

    public void Dispose()
    {
        Release();
        if (!Hub.Initialized)
            return;

        // Removing a handler that was not added does nothing, so this also holds if the hub came
        // up only after the constructor ran.
        Sections.OnEnterSection -= OnEnterSection;
        Sections.OnLeaveSection -= OnLeaveSection;
    }

    static bool IsOfTheMap(SectionID section) => section is SectionID.Navigation_Galaxy or SectionID.Navigation_System;

    /// <summary>
    /// Both go together, since the grab takes its size from the blur.
    /// </summary>
    void Release()
    {
        _blur?.Dispose();
        EngineObject.DestroyNow(_grab);
    }

    /// <summary>The map has a camera of its own.</summary>
    SectionManager.CheckFeedback OnEnterSection(SectionStatus status, SectionManager.SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase != SectionManager.SectionEnterPhases._02_CheckIfAllReadyForActivation || !IsOfTheMap(status.NextSection))
            return SectionManager.CheckFeedback.Ignore;

        // If a link of this chain is null, the primary camera stays as it was. The answer is
        // Ignore in either case, so this handler only listens.
        var mapCamera = NavigationSectionManager.Instance.OrNull()?.NavigationTransitionAnimator.OrNull()?.NormalCamera;
        if (mapCamera != null)
            CameraUtility.CurrentPrimaryCamera = mapCamera;
        return SectionManager.CheckFeedback.Ignore;
    }

    SectionManager.CheckFeedback OnLeaveSection(SectionStatus status, SectionManager.SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase != SectionManager.SectionLeavePhases._03_CheckIfDeactivationIsCompleted)
            return SectionManager.CheckFeedback.Ignore;

        // Runs for whatever section is left, not just for those of the map.
        ClearView(null, 0);
        // A change between the two map sections passes the test here and the one in
        // OnEnterSection, so the handler that runs last decides the camera.
        if (IsOfTheMap(status.CurrentSection))
            CameraUtility.CurrentPrimaryCamera = _rig.PrimaryCamera;
        return SectionManager.CheckFeedback.Ignore;
    }
}
