namespace Vantro.Client.Tools;

public class MemoryProfileSampleGroup : SampleGroup<MemoryProfileSampleKey, MemoryProfileSampleValue, MemoryProfileSampleKeyEqualityComparer>;
