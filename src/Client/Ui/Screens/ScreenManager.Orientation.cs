/*
 * Adapts the canvas root's reference resolution and the screens' anchors to the display's
 * orientation. UpdateOrientation compares the current orientation with the last one handled, puts
 * the resolution's sides in order, and on a turn or a forced update reads the paddings again,
 * refits the screens and raises ScreenOrientationChangedEvent. SetOrientation decides separately
 * whether portrait is allowed, from one flag for the section and one for dialogs.
 * LoadScreenSettings supplies the directory that the paddings come from; until then they are
 * SafeframePadding.None.
 */
using System;
using System.Collections;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Fits the screens to a display that is turned, and keeps them away from its edges where it says so.</summary>
public partial class ScreenManager
{
    const float SameSize = 1e-10f;

    // Half as much again as the paddings, so that nothing shows at the edge while things move.
    const float Overhang = 1.5f;

    static ScreenOrientation _orientationBeforeAutorotateToPortrait = ScreenOrientation.LandscapeLeft;
    /// <summary>
    /// Counts calls of UpdateOrientation, not time. At 0 no restoring is due.
    /// </summary>
    static int _framesBeforeRestoringAutoRotation;
    static bool _blockAutoRotationEnabled;
    static bool _sectionAutoRotationEnabled;

    ScreenOrientation _previousOrientation;
    bool _shouldForceOrientationUpdate;
    /// <summary>
    /// Held in landscape, the width first; ApplySafeArea swaps the two for portrait.
    /// </summary>
    Vector2 _canvasRootOriginalReferenceResolution;
    ScreenSettingsDirectory? _screenSettings;
    SafeframePadding _safeframePadding = SafeframePadding.None;
    Routine? _screenSettingsLoadRoutine;

    public static ScreenOrientation Orientation
    {
        get => Screen.Orientation;
        set => Screen.Orientation = value;
    }

    public static bool IsInPortraitOrientation => IsPortrait(Orientation);
    public static bool IsInLandscapeOrientation => IsLandscape(Orientation);
    public SafeframePadding SafeframePadding => _safeframePadding;

    /// <summary>Serves dialogs, which keep the display as it is while they are open.</summary>
    public static void SetBlockAutoRotate(bool blockAutoRotateToPortrait)
    {
        if (_blockAutoRotationEnabled == blockAutoRotateToPortrait)
            return;

        _blockAutoRotationEnabled = blockAutoRotateToPortrait;
        SetOrientation();
    }

    /// <summary>Lets a section be used upright.</summary>
    public static void SetSectionAutoRotate(bool sectionAllowedToAutoRotate)
    {
        if (_sectionAutoRotationEnabled == sectionAllowedToAutoRotate)
            return;

        _sectionAutoRotationEnabled = sectionAllowedToAutoRotate;
        SetOrientation();
    }

    public void RefreshScreenSettingsAndApplyToAll()
    {
        RefreshScreenSettings();
        ApplySafeAreaToAllScreen();
    }

    public static bool IsPortrait(ScreenOrientation orientation) => orientation is ScreenOrientation.Portrait or ScreenOrientation.PortraitUpsideDown;
    public static bool IsLandscape(ScreenOrientation orientation) => orientation is ScreenOrientation.LandscapeLeft or ScreenOrientation.LandscapeRight;

    static void SetOrientation()
    {
        // A section that allows portrait loses it while a dialog blocks and regains it when the
        // block is lifted. If the combined answer stays the same, the display isn't touched.
        var allowed = _sectionAutoRotationEnabled && !_blockAutoRotationEnabled;
        if (Screen.PortraitAllowed == allowed)
            return;

        Screen.PortraitAllowed = allowed;
        if (allowed)
        {
            _orientationBeforeAutorotateToPortrait = Orientation;
        }
        else
        {
            Orientation = _orientationBeforeAutorotateToPortrait;
            // A fixed orientation turns the display back but also holds it there, so
            // UpdateOrientation counts down from 2 and at 0 hands it back to AutoRotation.
            _framesBeforeRestoringAutoRotation = 2;
        }
    }

    /// <summary>
    /// Coming back from a pause asks for a full update. Pausing asks for nothing, and |= keeps a
    /// request that is still waiting.
    /// </summary>
    void OnApplicationPause(bool paused) => _shouldForceOrientationUpdate |= !paused;

    void UpdateOrientation()
    {
        var orientation = Orientation;
        var update = orientation != _previousOrientation || _shouldForceOrientationUpdate;
        // The call stands first so that it runs each time; behind update, the short circuit would
        // skip it just when the display has turned.
        if (FitResolutionToOrientation(IsPortrait(orientation), update) || update)
        {
            if (IsPortrait(orientation) && !IsPortrait(_previousOrientation) || IsLandscape(orientation) && !IsLandscape(_previousOrientation)
                || _shouldForceOrientationUpdate)
            {
                try
                {
                    RefreshScreenSettingsAndApplyToAll();
                }
                catch (Exception exception)
                {
                    // After a logged failure the orientation is still recorded and the event still
                    // raised. If the exception escaped, the next call would meet the same turn
                    // again.
                    Debug.LogException(exception, this);
                }

                _previousOrientation = orientation;
                _shouldForceOrientationUpdate = false;
                ScreenOrientationChangedEvent.RaiseBackwards(orientation);
            }

            _shouldForceOrientationUpdate = false;
        }

        // AutoRotation is neither portrait nor landscape to the tests above, so the next definite
        // orientation that is read counts as a turn.
        if (_framesBeforeRestoringAutoRotation >= 1 && --_framesBeforeRestoringAutoRotation == 0)
            Orientation = _previousOrientation = ScreenOrientation.AutoRotation;
    }

    /// <summary>Only the size that screens are made for. The window belongs to the player.</summary>
    bool FitResolutionToOrientation(bool isInPortraitOrientation, bool isChangeInOrientation)
    {
        if (m_canvasRootScaler == null)
            return false;

        var size = m_canvasRootScaler.ReferenceResolution;
        var (shorter, longer) = (Math.Min(size.X, size.Y), Math.Max(size.X, size.Y));
        var turned = isInPortraitOrientation ? new Vector2(shorter, longer) : new Vector2(longer, shorter);
        // For portrait, (1920, 1080) becomes (1080, 1920), which differs and is written. For
        // landscape it stays equal, so only a reported change gets past this line.
        if (Vector2.DistanceSquared(size, turned) < SameSize && !isChangeInOrientation)
            return false;

        m_canvasRootScaler.ReferenceResolution = turned;
        return true;
    }

    void RefreshScreenSettings() =>
        _safeframePadding = _screenSettings != null ? _screenSettings.GetMostRelevantSafeframePadding() : SafeframePadding.None;

    void ApplySafeAreaToAllScreen()
    {
        foreach (var screen in _screens)
        {
            if (screen == null || screen.IgnoreSafeArea)
                continue;
            // ApplySafeArea sets only the anchors of this rect, so old offsets, size and scale
            // have to be cleared first.
            ResetRect(screen.CachedCanvas.UiTransform!);
            ApplySafeArea(screen);
        }
    }

    void ApplySafeArea(CanvasController controller)
    {
        if (controller == null || controller.IgnoreSafeArea || m_canvasRootScaler == null)
            return;

        // Starts from the authored size, not from the current one, so that paddings don't add up
        // over repeated calls. With (1920, 1080) and 60 at the left and right, whole is (2040,
        // 1080) and the anchors run from 60/2040 to 1980/2040, which leaves the content its 1920
        // units.
        var authored = _canvasRootOriginalReferenceResolution;
        var size = IsInPortraitOrientation ? new Vector2(authored.Y, authored.X) : authored;
        var lower = new Vector2(Padded(SafeAreaType.Left, _safeframePadding.Left), Padded(SafeAreaType.Bottom, _safeframePadding.Bottom));
        var upper = new Vector2(Padded(SafeAreaType.Right, _safeframePadding.Right), Padded(SafeAreaType.Top, _safeframePadding.Top));
        var whole = size + lower + upper;
        m_canvasRootScaler.ReferenceResolution = whole;

        var rect = controller.CachedCanvas.UiTransform!;
        rect.AnchorMin = lower / whole;
        rect.AnchorMax = (lower + size) / whole;
        foreach (var part in controller.FullscreenNoSafeAreaTransforms)
        {
            if (part == null)
                continue;
            // Pushes the part out past the padding: 60 at the left gives an offset of -90, which
            // is 30 more than needed.
            part.OffsetMin = -Overhang * lower;
            part.OffsetMax = Overhang * upper;
        }

        float Padded(SafeAreaType edge, float padding) => (_safeframePadding.Type & edge) != 0 ? padding : 0;
    }

    IEnumerator LoadScreenSettings()
    {
        if (m_screenSettingsResource.IsEmpty)
        {
            Debug.LogError("Missing AssetBundleResource for ScreenSettings!");
            yield break;
        }

        yield return WaitForLoadedResource.LoadAndWait(m_screenSettingsResource, SceneObject, false);
        if (m_screenSettingsResource.HasFailed)
        {
            var reason = m_screenSettingsResource.Error;
            Debug.LogError($"Failed to load ScreenSettings ({(string.IsNullOrEmpty(reason) ? "Unknown Reason" : reason)})");
        }
        else
        {
            _screenSettings = m_screenSettingsResource.LoadedResource as ScreenSettingsDirectory;
            if (_screenSettings == null)
                Debug.LogError("Failed to load Screen Settings. Asset loaded is not of type ScreenSettingsDirectory");
        }

        // Runs after a failed load too; without a directory the padding becomes None.
        RefreshScreenSettings();
        _screenSettingsLoadRoutine = null;
    }
}
