/*
 * Adds the login flow's variables to the Blackboard on the same object, then has
 * LoginSequenceBinding tie some of them to its properties. LoginSequence looks for its LoginError
 * on a blackboard as soon as it is created, so the variables have to be declared by then.
 */
using System;
using static Vantro.Orvex.Login.BlackboardVariables;

namespace Vantro.Orvex.Login;

/// <summary>Declares what the login flow remembers, before anything reads it.</summary>
[ExecutionOrder(-10)]
public class LoginSequenceBlackboardSetup : Behaviour
{
    /// <summary>
    /// A name has to match the text that readers and writers use. The rows CurrentLoginStage,
    /// EnvironmentSelectScreen, LoginMenuScreen, LoadingScreen and NextSection also have to match a
    /// property of LoginSequenceBinding in name and type.
    /// </summary>
    static readonly (string Name, Type Type)[] Variables =
    [
        ("Awoken", typeof(bool)),
        ("CurrentLoginStage", typeof(LoginSequence.LoginStage)),
        ("EnvironmentSelectScreen", typeof(EnvironmentSelect)),
        ("LoginMenuScreen", typeof(LoginMenu)),
        ("LoadingScreen", typeof(Loading)),
        ("NextSection", typeof(SectionID)),
        (LoginError.BlackboardName, typeof(LoginError)),
        ("Account Details", typeof(LoginAccountDetails)),
        ("Master Session ID", typeof(string)),
        ("Master Account ID", typeof(string)),
        (MasterSessionComplete, typeof(bool)),
        ("Master Session Response Code", typeof(int)),
        ("NoAutoCreate", typeof(bool)),
        (CreateAccountRequired, typeof(bool)),
        (CreateAccountComplete, typeof(bool)),
        ("Instance Account ID", typeof(string)),
        (InstanceAccountComplete, typeof(bool)),
        ("Instance Session ID", typeof(string)),
        (InstanceSessionComplete, typeof(bool)),
        ("PlatformErrorMessage", typeof(string)),
        (MasterSessionResponseChecked, typeof(bool)),
        (ReadyForInstanceAccount, typeof(bool)),
        ("Reset Master Session Node", typeof(bool)),
        (RequiresLinking, typeof(bool)),
        (RequiresDecision, typeof(bool)),
        ("PlatformSessionsProgressBumpValue", typeof(float))
    ];

    protected override void OnCreated()
    {
        var bb = GetComponent<Blackboard>();
        foreach (var (name, type) in Variables)
            BlackboardSetupUtil.AddVariableIfNotExists(bb, name, type);
        // Comes last because a binding needs its variable. Without the binding component the
        // variables are still declared, just not tied to the host.
        GetComponent<LoginSequenceBinding>()?.SetupBindings();
    }
}
