using System.Collections;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Lets the player into the game.</summary>
public class ChangeToFirstSection : ActionTask
{
    /// <summary>Runs on the hub's host, since the login's own scene goes on the way.</summary>
    protected override void OnExecute() => Change().RunApart();

    IEnumerator Change()
    {
        yield return Hub.SectionManager.ChangeIntoStartingSection();
        EndAction();
    }
}
