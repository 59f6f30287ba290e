/*
 * Collects frame rate, custom settings, quality levels, screen and shader state as they are at the
 * time of the call. SaveSettingsReport joins the pairs that Rows yields into comma-separated lines
 * and hands them to the save system, which reports an error to Fail.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Text;

namespace Vantro.Client.Tools;

/// <summary>Writes all that decides how the game looks on this device into a table.</summary>
public static class SettingsReportTool
{
    public const string FileName = "QualitySettings.csv";

    public static void SaveSettingsReport(QualityManager qualityManager)
    {
        // Gives lines such as "QualitySettings.antiAliasing,4", without a header. Nothing is
        // escaped here, so a value with a comma must already come quoted from Rows.
        var text = string.Join('\n', Rows(qualityManager).Select(static row => $"{row.Key},{row.Value}"));
        // ASCII turns each character outside its range into a question mark. Success needs no
        // answer, so only the error callback does something.
        Hub.App.SaveSystem.FileSystem.Save(FileName, Encoding.ASCII.GetBytes(text), new CallbackContainer<int>(static _ => { }, Fail, CallbackErrorHandling.HandleError));
    }

    /// <summary>
    /// Runs lazily: a value is read when its row is asked for, and going through the rows again
    /// reads everything anew.
    /// </summary>
    public static IEnumerable<(string Key, object Value)> Rows(QualityManager qualityManager)
    {
        yield return ("Application.targetFrameRate", Clock.TargetFrameRate);
        yield return ("CustomSetting.canInterpolateBlurredBackground", Get<CanInterpolateBlurredBackgroundUserSetting, bool>());
        yield return ("CustomSetting.disableCameraWhenBackgroundBlurred", Get<DisableCameraWhenBackgroundBlurredUserSetting, bool>());
        yield return ("CustomSetting.hasDirtyLensFlare", Get<HasDirtyLensFlareUserSetting, bool>());
        yield return ("CustomSetting.hasStarFlares", Get<HasStarFlaresUserSetting, bool>());
        yield return ("CustomSetting.IBLTextureSize", Get<IBLTextureSizeUserSetting, int>());
        yield return ("CustomSetting.lensFlareAtlasSize", Get<LensFlareAtlasSizeUserSetting, int>());
        // A vector of 64 and 32 becomes "(64.0, 32.0)" with its quotes, one cell instead of two.
        yield return ("CustomSetting.planetSurfaceSize", Quoted(Get<PlanetSurfaceSizeUserSetting, Vector2>()));
        yield return ("CustomSetting.planetTesselation", Quoted(Get<PlanetTesselationUserSetting, Vector2>()));
        yield return ("CustomSetting.skySphereTesselation", Get<SkySphereTesselationUserSetting, int>());
        yield return ("CustomSetting.starfieldStarsCount", Get<StarfieldStarsCountUserSetting, int>());
        yield return ("CustomSetting.quality", qualityManager.QualitySetting);
        yield return ("Graphics.activeTier", Quality.Tier);
        yield return ("QualitySettings.anisotropicFiltering", Quality.Anisotropic);
        yield return ("QualitySettings.antiAliasing", Quality.Samples);
        yield return ("QualitySettings.blendWeights", Quality.SkinWeights);
        yield return ("QualitySettings.shadows", Quality.Shadows);
        yield return ("QualitySettings.shadowResolution", Quality.ShadowResolution);
        yield return ("QualitySettings.vSyncCount", Quality.VerticalSync);
        yield return ("Screen.currentResolution", $"{Display.Current.Width} x {Display.Current.Height} @ {Display.Current.RefreshRate}Hz");
        // Any mode other than Windowed counts as full screen.
        yield return ("Screen.fullScreen", Display.Mode != FullScreenMode.Windowed);
        yield return ("Shader.globalMaximumLOD", Shader.MaximumDetail);
        // Adds a row for each keyword that the quality manager lists, True when it is switched on
        // globally. A global keyword missing from that list gets no row.
        foreach (var keyword in qualityManager.ShaderKeywords)
            yield return ("Shader.keyword." + keyword, Shader.GlobalKeywords.Contains(keyword));
    }

    /// <summary>
    /// The constraint ties the value type to the setting, so asking an int setting for a bool
    /// doesn't compile. Callers name both types, as nothing in the call lets the compiler infer
    /// them.
    /// </summary>
    static TValue Get<TSetting, TValue>() where TSetting : DerivedUserSetting<TValue>, new() where TValue : notnull => GameSettingsManager.Instance.GetSetting<TSetting>().Get();

    /// <summary>Puts the value in quotes, as it holds a comma.</summary>
    static string Quoted(Vector2 value) => string.Create(CultureInfo.InvariantCulture, $"\"({value.X:F1}, {value.Y:F1})\"");

    /// <summary>
    /// A null error still logs the file's name, with an empty message.
    /// </summary>
    static void Fail(GSError? error) => Debug.LogError($"SettingsReport: File {FileName} encountered error while saving:\n{error?.Message}");
}
