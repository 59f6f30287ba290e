namespace Vantro.Orvex.Officers;

public class OfficerShowcaseActorCommand : ActorCommand<OfficerShowcaseActors>;
