using Vantro.Client.Core;

namespace Vantro.Client.Tools;

public class MemoryProfileSampleGroup : SampleGroup<MemoryProfileSampleKey, MemoryProfileSampleValue, MemoryProfileSampleKeyEqualityComparer>;
