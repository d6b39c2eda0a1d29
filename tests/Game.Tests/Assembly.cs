// The container, the message bus and the audio manager belong to the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
