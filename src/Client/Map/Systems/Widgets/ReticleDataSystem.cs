namespace Vantro.Client.Core.Systems;

/// <summary>The place of selection marks in the list of systems. Whoever selects something fills their set.</summary>
public class ReticleDataSystem : RuntimeSystem;
