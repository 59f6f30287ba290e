using System;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using System.Net.Sockets;

namespace Vantro.Client.AssetBundles;

public static class Utility
{
    /// <summary>Where a developer's machine serves bundles.</summary>
    public const int AssetBundlesLocalServerPort = 7888;

    /// <summary>The content server has a folder for each platform.</summary>
    public static string GetPlatformName() => AppInfo.Platform == RuntimePlatform.MacOS ? "OSX" : "Windows";

    public static string GetStreamingAssetsPath() => AppInfo.PackageFolder;

    /// <summary>Other machines find this one by it; empty without a network.</summary>
    public static string GetMyIpAddress()
    {
        try
        {
            return Dns.GetHostAddresses(Dns.GetHostName(), AddressFamily.InterNetwork).FirstOrDefault()?.ToString() ?? "";
        }
        catch (SocketException e)
        {
            Debug.LogErrorFormat("GetMyIpAddress: Failed to get IPAddress from DNS {0}", e.Message);
            return "localhost";
        }
    }

    /// <summary>Gives loaded materials the shaders of this very program. Their place in the drawing order stays.</summary>
    public static void FixMaterialShaderReferences(SceneObject go)
    {
        if (go == null)
            return;

        var materials = go.GetComponentsInChildren<Renderer>(includeInactive: true).SelectMany(renderer => renderer.SharedMaterials)
            .Concat(go.GetComponentsInChildren<Graphic>(includeInactive: true).Select(graphic => graphic.Material));
        foreach (var material in materials.Distinct())
            if (material != null)
                Fix(material);
    }

    /// <summary>Counts the materials whose shaders this device can't draw with.</summary>
    public static void CheckBadMaterialShaderReferences(IEnumerable<Renderer> renderers, out int numUnsupported) =>
        numUnsupported = renderers.SelectMany(renderer => renderer.SharedMaterials).Count(material => material != null && Shader.Find(material.Shader.Name) == null);

    static void Fix(Material material)
    {
        var shader = Shader.Find(material.Shader.Name);
        if (shader == null)
        {
            Debug.LogErrorFormat("FixMaterialShaderReferences: Could not find shader {0}", material.Shader.Name);
            return;
        }

        var queue = material.Queue;
        material.Shader = shader;
        if (shader.Queue != queue)
            material.Queue = queue;
    }
}
