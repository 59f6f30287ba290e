/*
 * Gives the login flow's blackboard a live view of the host: each bound variable is tied by name
 * to a property here, and the property reads LoginSequence.Instance anew, so no value is kept.
 * SetupBindings has to come after the variables are declared, an order that
 * LoginSequenceBlackboardSetup keeps.
 */
using static Vantro.Orvex.Login.LoginSequence;

namespace Vantro.Orvex.Login;

/// <summary>Lets the login flow read what the host holds.</summary>
public class LoginSequenceBinding : SetupBlackboardBinding
{
    public LoginStage CurrentLoginStage => LoginSequence.Instance.CurrentLoginStage;
    public EnvironmentSelect? EnvironmentSelectScreen => LoginSequence.Instance.EnvironmentSelectScreen;
    public LoginMenu? LoginMenuScreen => LoginSequence.Instance.LoginMenuScreen;
    public Loading LoadingScreen => LoginSequence.Instance.LoadingScreen;
    /// <summary>
    /// Gives default once this component or the host is gone, as the host's OnDestroyed sets
    /// Instance to null. The other properties need a living host.
    /// </summary>
    public SectionID NextSection => this != null && LoginSequence.Instance != null ? LoginSequence.Instance.NextSection : default;

    public override void SetupBindings()
    {
        SetupIfRequired();
        Bind<SectionID>(nameof(NextSection));
        Bind<LoginStage>(nameof(CurrentLoginStage));
        Bind<EnvironmentSelect>(nameof(EnvironmentSelectScreen));
        Bind<LoginMenu>(nameof(LoginMenuScreen));
        Bind<Loading>(nameof(LoadingScreen));
    }

    void Bind<T>(string variable) => BlackboardSetupUtil.BindToProperty<T>(_bb, variable, typeof(LoginSequenceBinding), SceneObject);
}
