#nullable disable
using System.Numerics;
using Vantro.Engine;

/// <summary>Places a copy of its template under itself when somebody first asks for it.</summary>
public class PrefabInstantiator : Behaviour
{
    [Stored] SceneObject _prefabToInstantiate;

    SceneObject _object;

    public SceneObject Object => _object;

    /// <param name="prefab">The template.</param>
    /// <param name="parent">Null leaves the copy at the top of the scene.</param>
    /// <param name="resetTransform">Puts it exactly onto its parent.</param>
    public static SceneObject InstantiatePrefab(SceneObject prefab, Transform parent, bool resetTransform)
    {
        var copy = Instantiate(prefab, parent, true);
        if (!resetTransform)
            return copy;

        copy.Transform.LocalScale = Vector3.One;
        copy.Transform.LocalPosition = Vector3.Zero;
        copy.Transform.LocalRotation = Quaternion.Identity;
        if (copy.Transform is RectTransform rectangle)
            (rectangle.SizeDelta, rectangle.AnchoredPosition) = (Vector2.Zero, Vector2.Zero);
        return copy;
    }

    public SceneObject InstantiatePrefab()
    {
        if (_object == null && _prefabToInstantiate != null)
        {
            _object = InstantiatePrefab(_prefabToInstantiate, Transform, true);
            _object.Layer = SceneObject.Layer;
        }

        return _object;
    }

    public T InstantiatePrefab<T>() where T : class
    {
        var copy = InstantiatePrefab();
        return copy != null ? copy.GetComponent<T>() : null;
    }
}
