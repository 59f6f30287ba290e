/*
 * Gives environment sounds their own type, the entries of EnvironmentAudioIndex.
 */
namespace Vantro.Client.Audio;

public class EnvironmentAudioDefinition : AudioDefinition;
