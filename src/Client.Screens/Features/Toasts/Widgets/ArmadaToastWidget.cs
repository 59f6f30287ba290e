namespace Vantro.Orvex.HUD;

/// <summary>News of an armada. Beside the words stands the alliance of its leader, in the colour that the armada has on the map, and the number of the leader's server if that is the rival.</summary>
public class ArmadaToastWidget : StandardToastWidget
{
    [Stored] SceneObject _leader;
    [Stored] TextLocalizer _tag;
    [Stored] TextLocalizer _server;
    [Stored] NavigationArmadaSettings _colours;

    public override bool Shows(ToastState state) => state is ToastState.ArmadaCreated or ToastState.ArmadaCanceled or ToastState.ArmadaIncomingAttack;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        if (m_context.Data is not ArmadaAttack { Owner: { } leader } armada)
            return;

        _leader.SetActive(!string.IsNullOrEmpty(leader.Tag));
        _tag.SetTextParameters(leader.Tag ?? "");
        _tag.GetComponent<Graphic>()!.Color = _colours.GetColorsForArmada(armada).Pin;
        ServerRivalWidget.Mark(_server, leader);
    }

    protected override void OnAboutToReleaseContext() => _leader.SetActive(false);
}
