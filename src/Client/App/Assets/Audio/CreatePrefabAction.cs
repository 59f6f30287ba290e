using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Audio;

/// <summary>Copies a template of the package into the scene.</summary>
public class CreatePrefabAction : ActionTask
{
    [Stored] public string assetPath = "";
    [Stored(Optional = true)] public Transform? parent;
    [Stored] public bool resetTransform = true;
    [Stored(Optional = true)] public BlackboardParameter<Vector3>? localPositionOffset;

    /// <summary>Where the copy is remembered, if anywhere.</summary>
    [Stored(Optional = true)] public BlackboardParameter<List<SceneObject>>? saveCloneToList;

    /// <summary>Seconds; a copy with a negative one stays.</summary>
    [Stored] public float lifeTime;

    public override string Info => "Instantiate " + assetPath;

    protected override void OnExecute()
    {
        // What went wrong has been logged.
        var copy = GameObjectUtils.InstantiatePrefab(assetPath, parent, resetTransform);
        if (copy == null)
        {
            EndAction(false);
            return;
        }

        copy.Transform.LocalPosition = localPositionOffset?.Value ?? Vector3.Zero;
        saveCloneToList?.Value?.Add(copy);
        if (lifeTime >= 0)
            EngineObject.Destroy(copy, lifeTime);
        EndAction();
    }
}
