/*
 * Walks the transform trees of the loaded scenes by recursion, to count objects or to write their
 * names as indented text. The running count or depth goes through the calls by reference, and the
 * shorter overloads set up the count or the StringBuilder and return the result.
 */
using System.Linq;
using System.Text;

namespace Vantro.Orvex.Tools;

/// <summary>Counts and lists the objects of all loaded scenes.</summary>
public static class OrvexDebugUtils
{
    public static int GetCurrentRootObjectCount() => Scenes.Loaded.Sum(static scene => scene.Roots.Count);

    public static int GetAllObjectCount()
    {
        var count = 0;
        foreach (var root in Scenes.Loaded.SelectMany(static scene => scene.Roots))
            CountChildren(root.Transform, ref count);
        return count;
    }

    /// <summary>Adds the object and all below it.</summary>
    public static void CountChildren(Transform transform, ref int count)
    {
        // Counts itself before its children: a root with two children, one of which has a child,
        // gives 4.
        count++;
        foreach (var child in transform.Children)
            CountChildren(child, ref count);
    }

    public static int CountChildren(Transform transform)
    {
        var count = 0;
        CountChildren(transform, ref count);
        return count;
    }

    /// <summary>A line for each object, as far to the right as it stands below its root.</summary>
    public static void LogObjectPaths(Transform transform, StringBuilder paths, ref int depthCount)
    {
        // A root writes its own name; other names are written by the parent's loop. Starting below
        // a root therefore leaves out the starting object's name and goes on from the depth passed
        // in.
        if (transform.Parent == null)
        {
            paths.Append("\n\n").Append(transform.Name);
            depthCount = 0;
        }

        depthCount++;
        foreach (var child in transform.Children)
        {
            paths.Append('\n').Append('\t', depthCount).Append(child.Name);
            LogObjectPaths(child, paths, ref depthCount);
        }

        // Takes back the step made above, so siblings get the same indent and the depth is 0 again
        // after a root.
        depthCount--;
    }

    public static string LogObjectPaths(Transform transform, ref int depthCount)
    {
        var paths = new StringBuilder();
        LogObjectPaths(transform, paths, ref depthCount);
        return paths.ToString();
    }
}
