using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.AssetBundles;

/// <summary>Loads every asset of a bundle. It ends when all of them have, and fails when one did.</summary>
public class AssetBundleLoadOperationComposite(AssetBundleIndex bundle, IReadOnlyList<AssetBundleLoadOperation> operations)
    : AssetBundleLoadOperation(bundle, [], bundle.Name)
{
    /// <summary>The assets in the order of the bundle; null for what failed.</summary>
    public IReadOnlyList<EngineObject?> Assets { get; private set; } = [];

    public override EngineObject GetAsset() => throw new NotSupportedException();

    public override EngineObject GetAsset(int instanceId) => throw new NotSupportedException();

    internal override void Update()
    {
        if (!operations.All(operation => operation.IsDone()))
        {
            Progress = operations.Average(operation => operation.Progress);
            return;
        }

        Assets = operations.Select(operation => operation.HasError ? null : operation.GetAsset()).ToArray();
        if (operations.Count == 0)
            Fail($"The asset bundle {AssetName} is empty.");
        else if (operations.FirstOrDefault(operation => operation.HasError) is { } failed)
            Fail(failed.Error);
        else
            Finish();
    }

    protected override void OnStart()
    {
    }
}
