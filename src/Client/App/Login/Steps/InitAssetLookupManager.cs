/*
 * Starts the lookup manager from the asset bundles, so InitAssetBundleManager has to succeed
 * first; otherwise the step records a logic error and fails at once. OnExecute starts the
 * operation, and OnUpdate ends the step when the manager is ready or the operation has failed.
 */
using static Vantro.Orvex.Login.LoginError.LogicErrorTypes;
using static Vantro.Orvex.Login.LoginSequence;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Learns which picture and which model belongs to which key of the game's data.</summary>
public class InitAssetLookupManager : ActionTask
{
    AssetBundleLoadOperationComposite? _initOp;

    protected override void OnExecute()
    {
        if (AssetBundleManager.Initialized)
        {
            _initOp = Hub.AssetBundles.AssetLookup.Initialize();
            return;
        }

        Debug.LogError("Try to initialize AssetLookupManager before AssetBundleManager is ready.");
        LoginSequence.Instance.ErrorHolder.SetLogicError(AssetIndex_AssetBundlesNotYetReady, null, LoginStage.LoadingAssets);
        EndAction(false);
    }

    protected override void OnUpdate()
    {
        // Readiness is asked before the operation is looked at, so a missing operation counts as a
        // failure only while the manager isn't initialized.
        if (AssetLookupManager.Initialized)
        {
            EndAction();
        }
        else if (_initOp is null or { HasError: true })
        {
            Debug.LogErrorFormat("<color=#000000ff>Failed to initialize lookup manager:</color>\n<color=#000000ff>{0}:</color>\n", _initOp?.Error);
            LoginSequence.Instance.ErrorHolder.SetLogicError(AssetIndex_FailToInitialize);
            EndAction(false);
        }
    }

    protected override void OnStop() => _initOp = null;
}
