using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.SceneManagement;

/// <summary>A step of carrying out one request. The steps share it through the blackboard.</summary>
public abstract class SceneChangeTask : ActionTask
{
    const string RequestVariable = "SceneChangeRequest";
    const string OperationVariable = "AsyncOperation";

    protected static SceneTransitionManager Manager => Hub.SceneTransition.Manager;

    [AllowNull]
    protected SceneChangeRequest Request
    {
        get => Blackboard.GetValue<SceneChangeRequest>(RequestVariable)!;
        set => Blackboard.SetValue(RequestVariable, value);
    }

    /// <summary>The load on its way, when the request is for an asynchronous one.</summary>
    protected SceneLoad? Operation
    {
        get => Blackboard.GetValue<SceneLoad>(OperationVariable);
        set => Blackboard.SetValue(OperationVariable, value);
    }

    /// <summary>Gives the request up, so that others can follow. Whoever made it may make it again.</summary>
    protected void Fail(string error)
    {
        if (Request.IsLoadRequest() && Scenes.Find(Request.SceneName) is { IsLoaded: false } halfLoaded)
            Scenes.Unload(halfLoaded);

        SceneTransitionManagerEvents.TriggerOnSceneChangeError(error);
        Manager.ForgetCurrentRequest();
        EndAction(false);
    }
}
