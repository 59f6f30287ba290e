/*
 * Groups prepared meshes by their enum value at creation and hides them all. Derived classes can
 * pick candidates from that lookup, take one by index with GetMeshObject and pass their choice to
 * SetActiveMesh. The active list remembers what was shown, so that the next choice hides just
 * those.
 */
using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;

namespace Vantro.Orvex.Navigation;

/// <summary>Shows some of an entity's prepared meshes and hides the others.</summary>
public abstract class AbstractMeshSelector<DataType, EnumType> : Behaviour where DataType : AbstractEntityMesh<EnumType> where EnumType : struct, Enum
{
    [Stored] protected DataType[] _meshes = [];

    /// <summary>
    /// May hold null, because choosing no mesh is recorded like any other choice.
    /// </summary>
    protected List<DataType?> _activeObjects = new();

    /// <summary>The entries by the value of what they stand for, in their own order.</summary>
    protected Dictionary<int, List<DataType>> _objectLookup = new();

    protected override void OnCreated()
    {
        foreach (var mesh in _meshes)
        {
            var key = KeyOf(mesh.Type);
            if (!_objectLookup.TryGetValue(key, out var kind))
                _objectLookup.Add(key, kind = new List<DataType>());
            mesh.Object.SetActiveWithNullCheck(false);
            kind.Add(mesh);
        }
    }

    public void SetActiveMesh(DataType? desired)
    {
        // Hiding comes first: a mesh that is both active and desired goes off and on again. The
        // other way round it would end up hidden.
        HideActive();
        desired?.Object.SetActiveWithNullCheck(true);
        _activeObjects.Add(desired);
    }

    public void SetActiveMesh(List<DataType> desired)
    {
        // The list passed in must not be _activeObjects itself, which is emptied here before it is
        // read.
        HideActive();
        foreach (var mesh in desired)
            mesh?.Object.SetActiveWithNullCheck(true);
        _activeObjects.AddRange(desired);
    }

    public DataType? GetMeshObject(int index, List<DataType>? objects)
    {
        // No list is a quiet null, whereas a bad index, such as 3 in a list of 3, is also logged.
        if (objects == null)
            return null;
        if (index >= 0 && index < objects.Count)
            return objects[index];

        Debug.LogErrorFormat("FleetMeshSelector:GetMeshObject() Failed to find mesh due to invalid index {0} (array count {1})", index, objects.Count);
        return null;
    }

    /// <summary>
    /// Reads the enum's bits as an int without boxing, so EnumType must have a four-byte underlying
    /// type.
    /// </summary>
    protected static int KeyOf(EnumType type) => Unsafe.As<EnumType, int>(ref type);

    void HideActive()
    {
        foreach (var mesh in _activeObjects)
            mesh?.Object.SetActiveWithNullCheck(false);
        _activeObjects.Clear();
    }
}
