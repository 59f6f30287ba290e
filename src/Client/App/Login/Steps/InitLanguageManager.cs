/*
 * Runs a LanguageLoader in a coroutine and ends the step with its outcome. The loader belongs to
 * the step: OnExecute creates it, its progress is passed on to the loading progress, and OnStop
 * disposes of it.
 */
using System.Collections;
using static Vantro.Orvex.Login.LoginSequence;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Brings the texts of the player's language up to date.</summary>
public class InitLanguageManager : ActionTask
{
    LanguageLoader? _loader;

    protected override void OnExecute()
    {
        PostLoginStage("InitLanguageManager Load");
        _loader = new LanguageLoader();
        _loader.ProgressChanged += SetProgress;
        StartRoutine(Load(_loader));
    }

    protected override void OnStop()
    {
        _loader?.Dispose();
        _loader = null;
    }

    static void SetProgress(float progress) => LoadingProgress.Move(progress, "InitLanguageManager::SetProgress");

    /// <summary>
    /// Works on the loader it is given and not on the field, which OnStop sets to null.
    /// </summary>
    IEnumerator Load(LanguageLoader loader)
    {
        yield return loader.Initialize();
        // Of the two kinds of failure the network error goes first; the fault type counts only
        // when there is none.
        if (loader.Success)
            PostLoginStage("InitLanguageManager OnLanguageLoaded");
        else if (loader.NetworkError != null)
            LoginSequence.Instance.ErrorHolder.SetNetworkFailureError(loader.NetworkError, LoginStage.Localization);
        else if (loader.ErrorType is { } fault)
            LoginSequence.Instance.ErrorHolder.SetLogicError(fault, null, LoginStage.Localization);
        EndAction(loader.Success);
    }
}
