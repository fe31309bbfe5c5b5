/*
 * Holds uploaded files and added records in memory for tests to inspect; each operation goes
 * through Do, which fails it while the server is down.
 */
namespace KEL.Backend;

/// <summary>Files and records that the game keeps with the platform.</summary>
public sealed class TestStore(TestServer server) : IFiles, IDocuments
{
    public Dictionary<string, byte[]> Files { get; } = [];
    public List<(string Collection, IReadOnlyDictionary<string, object?> Record)> Records { get; } = [];

    public bool KeepsLocally { get; set; }
    public bool IsHeldByAnother => false;

    /// <summary>
    /// A second upload to the same path replaces the first.
    /// </summary>
    public Task Put(string path, byte[] bytes, string contentType) => Do(() => Files[path] = bytes);

    public Task<string> Address(string path) =>
        Do(() => Files.ContainsKey(path) ? $"{TestServer.Address}/files/{path}" : throw new CloudException(CloudFault.Other, "NOT_FOUND"));

    public Task<string> Add(string collection, IReadOnlyDictionary<string, object?> record) => Do(() =>
    {
        Records.Add((collection, record));
        // The id is the record's position counted from 1.
        return $"{Records.Count}";
    });

    /// <summary>
    /// A refusal inside the work, such as NOT_FOUND, is thrown by the call itself, not carried by
    /// the task.
    /// </summary>
    private Task<T> Do<T>(Func<T> work) =>
        server.IsDown ? Task.FromException<T>(new CloudException(CloudFault.Offline, "The service is not available.")) : Task.FromResult(work());
}
