#nullable disable
using System.Collections;
using Vantro.Engine;
using Vantro.Orvex.GameSettings;
using static Vantro.Orvex.Login.LoginSequence;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Brings the texts of the player's language up to date.</summary>
public class InitLanguageManager : ActionTask
{
    LanguageLoader _loader;

    protected override void OnExecute()
    {
        PostLoginStage("InitLanguageManager Load");
        _loader = new LanguageLoader();
        _loader.ProgressChanged += SetProgress;
        StartRoutine(Load());
    }

    protected override void OnStop()
    {
        _loader?.Dispose();
        _loader = null;
    }

    static void SetProgress(float progress) => LoadingProgress.Move(progress, "InitLanguageManager::SetProgress");

    IEnumerator Load()
    {
        yield return _loader.Initialize();
        if (_loader.Success)
            PostLoginStage("InitLanguageManager OnLanguageLoaded");
        else if (_loader.NetworkError != null)
            Instance.ErrorHolder.SetNetworkFailureError(_loader.NetworkError, LoginStage.Localization);
        else
            Instance.ErrorHolder.SetLogicError(_loader.ErrorType.Value, null, LoginStage.Localization);
        EndAction(_loader.Success);
    }
}
