/*
 * Adds short helpers to engine and server types: conversions between map and scene coordinates, a
 * readable copy of a render texture, colour and tint access, and switches that accept null. On the
 * map the second coordinate is Y, in the scene it is Z, and height is left at 0.
 */
using System.Numerics;
using Point = Vantro.OrvexServer.Models.Point;
using Slot = Vantro.OrvexServer.Models.PlanetSlotsConfig.Types.Slot;

namespace Vantro.Client.Core;

/// <summary>Short ways to what the client does often with things of the engine.</summary>
public static class VantroEngineExtensions
{
    static readonly int TintId = NameHash.Of("_TintColor");

    /// <summary>The place on the map under a point of the scene.</summary>
    public static Vector2 ToVec2XZ(this Vector3 vector) => new(vector.X, vector.Z);

    /// <summary>
    /// Point (3, 5) becomes (3, 0, 5). Null gives the origin, which can't be told from a real point
    /// there.
    /// </summary>
    public static Vector3 ToVec3XZ(this Point point) => point == null ? Vector3.Zero : new Vector3(point.X, 0, point.Y);

    public static Vector3 ToVec3XZ(this Slot? slot) => slot == null ? Vector3.Zero : new Vector3(slot.X, 0, slot.Y);

    /// <summary>A copy of what was drawn, without its transparency.</summary>
    public static Texture ToTexture2D(this RenderTexture picture)
    {
        // RGB24 has no alpha channel, which is what drops the transparency. Each call makes a new
        // texture and hands it to the caller; nothing here destroys it.
        var copy = new Texture(picture.Width, picture.Height, TextureFormat.RGB24);
        // Without a current device the read is skipped, and the copy is returned without the
        // picture.
        GraphicsDevice.Current?.Read(picture, copy);
        copy.Apply();
        return copy;
    }

    public static void SetAlpha(this Graphic graphic, float alpha) => graphic.Color = graphic.Color.WithAlpha(alpha);
    public static void SetAlpha(this Material material, float alpha) => material.Color = material.Color.WithAlpha(alpha);

    /// <summary>
    /// Tint and colour are separate values of a material, so having one says nothing about the
    /// other.
    /// </summary>
    public static bool HasTint(this Material material) => material.Values.Has(TintId);
    public static bool HasColor(this Material material) => material.Values.Has(Material.ColorId);
    public static Color GetTint(this Material material) => material.Values.GetColor(TintId);
    public static void SetTint(this Material material, Color color) => material.Values.SetColor(TintId, color);
    /// <summary>
    /// Reads the tint first, so its red, green and blue stay as they were.
    /// </summary>
    public static void SetTintAlpha(this Material material, float alpha) => material.SetTint(material.GetTint().WithAlpha(alpha));

    public static void EnableWithNullCheck(this Behaviour component, bool enabled)
    {
        if (component != null)
            component.Enabled = enabled;
    }

    /// <summary>
    /// Switches the whole object that holds the component, whereas EnableWithNullCheck switches
    /// only the behaviour itself.
    /// </summary>
    public static void EnableGameObjectWithNullCheck(this Component component, bool active)
    {
        if (component != null)
            component.SceneObject.SetActive(active);
    }
}
