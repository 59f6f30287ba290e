using System;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>Has a player made, and signs in as if a tester had typed the address and password.</summary>
public abstract class TemplateSignIn : Behaviour
{
    /// <summary>Where one only chooses, there is nothing to press.</summary>
    [Stored(Optional = true)] protected SemaphoreButtonListener? _semaphoreButtonListener;
    [Stored(Optional = true)] Label? _log;

    /// <summary>The button knows by this that it is busy.</summary>
    protected abstract long Action { get; }

    protected override void OnCreated()
    {
        if (_semaphoreButtonListener == null)
            return;

        _semaphoreButtonListener.SetSemaphoreIdentifiers((int)SectionID.Login, Action);
        _semaphoreButtonListener.SubscribeToEvent(SignIn);
    }

    protected abstract void Make(IPlayerMaker maker, int world, Action<(string Email, string Password)?> made);

    protected void Tell(string words)
    {
        if (_log != null)
            _log.Text = words;
    }

    void SignIn()
    {
        if (PlayerTemplateManager.PlayerMaker is not { } maker)
        {
            Tell("Only a server on this machine makes players to order.");
            return;
        }

        Tell("");
        SemaphoreManager.RaiseSemaphore(_semaphoreButtonListener!);
        Make(maker, Hub.Model.ServerInfo.InstanceId, OnMade);
    }

    void OnMade((string Email, string Password)? made)
    {
        SemaphoreManager.ClearSemaphore((int)SectionID.Login, Action, made == null ? SemaphoreManager.Reason.Error : SemaphoreManager.Reason.Success);
        if (made is not var (email, password))
        {
            Tell("The server has made nobody. The log of the game says why.");
            return;
        }

        // Meanwhile the tester may have signed in as somebody else.
        if (LoginSequence.Instance is not { CurrentLoginStage: LoginSequence.LoginStage.LoginDetails } login)
            return;

        login.Blackboard.GetValue<TextField>("_loginEmail")!.Text = email;
        login.Blackboard.GetValue<TextField>("_loginPassword")!.Text = password;
        login.Blackboard.GetValue<Button>("_loginGoButton")!.Clicked.Invoke();
    }
}
