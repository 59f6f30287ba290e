/// <summary>Something that was said or done in a mission.</summary>
/// <param name="TitleContext">Who; null for nobody in particular.</param>
/// <param name="IsPlayer">Whether the player did it.</param>
public sealed record MissionDialogueContext(LocaleTextContext? TitleContext, LocaleTextContext BodyTextContext, DialogueSide DialogueSide, bool IsPlayer);
