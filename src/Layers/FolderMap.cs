/*
 * Sorts source files by their first folder below the project and gathers the names through which
 * base code could reach another folder. The constructor collects the base's own type names first,
 * because what is taken from the other files depends on them. Afterwards MayBeFeature filters by
 * text alone, and FeatureOf gives the verdict from where the symbol is declared.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace KEL.Layers;

/// <summary>Which files are the base, and which names only others declare: all other names need no look at their meaning.</summary>
internal sealed class FolderMap
{
    private readonly string project;
    private readonly string[] folders;
    private readonly HashSet<string> names = [];

    public FolderMap(Compilation compilation, string project, string[] folders)
    {
        (this.project, this.folders) = (project.Replace('\\', '/').TrimEnd('/') + "/", folders);
        // Both fields must be set by now, as IsBase reads them. The list is kept because it is
        // walked twice.
        var types = compilation.SyntaxTrees.Where(tree => tree.FilePath != "").Select(tree => (IsBase: IsBase(tree), Types: TypesOf(tree.GetRoot()))).ToList();
        var own = new HashSet<string>(types.Where(file => file.IsBase).SelectMany(file => file.Types).Select(type => type.Identifier.ValueText));
        foreach (var type in types.Where(file => !file.IsBase).SelectMany(file => file.Types))
        {
            // A type name that the base declares too is no sign of a feature, so for such a type
            // only its members are taken.
            if (!own.Contains(type.Identifier.ValueText))
                names.Add(type.Identifier.ValueText);
            // Members matter where they can be used without naming their type: in a class with a
            // part in the base, and as extension methods.
            if (type is TypeDeclarationSyntax { Members: var members })
                names.UnionWith(members.Where(member => own.Contains(type.Identifier.ValueText) || IsExtension(member)).SelectMany(NamesOf));
        }
    }

    public bool IsBase(SyntaxTree tree) => FolderOf(tree) is { } folder && folders.Contains(folder);

    public bool MayBeFeature(string name) => names.Contains(name);

    /// <summary>The folder in which a symbol is declared; none for what has a declaration in the base, or outside the project.</summary>
    public string? FeatureOf(ISymbol symbol)
    {
        // An extension called as x.Do() is a reduced symbol, and a generic one may be constructed;
        // both are led back to the method as declared.
        var declared = (symbol is IMethodSymbol { ReducedFrom: { } extension } ? extension : symbol).OriginalDefinition.DeclaringSyntaxReferences;
        return declared.Length == 0 || declared.Any(reference => IsBase(reference.SyntaxTree)) ? null : FolderOf(declared[0].SyntaxTree);
    }

    /// <summary>None for files above the folders, and for what the build generates.</summary>
    private string? FolderOf(SyntaxTree tree)
    {
        var path = tree.FilePath.Replace('\\', '/');
        if (!path.StartsWith(project, StringComparison.Ordinal))
            return null;
        // With the project at /work/Game/, the file /work/Game/Shop/View/List.cs gives "Shop", and
        // /work/Game/Start.cs gives none.
        var end = path.IndexOf('/', project.Length);
        return end < 0 || path.Substring(project.Length, end - project.Length) is "obj" ? null : path.Substring(project.Length, end - project.Length);
    }

    /// <summary>
    /// Goes into types for the nested ones, but not into the bodies of their members.
    /// </summary>
    private static IEnumerable<BaseTypeDeclarationSyntax> TypesOf(SyntaxNode root) =>
        root.DescendantNodes(node => node is CompilationUnitSyntax or BaseNamespaceDeclarationSyntax or TypeDeclarationSyntax)
            .OfType<BaseTypeDeclarationSyntax>();

    private static bool IsExtension(MemberDeclarationSyntax member) =>
        member is MethodDeclarationSyntax { ParameterList.Parameters: { Count: > 0 } parameters } && parameters[0].Modifiers.Any(SyntaxKind.ThisKeyword);

    /// <summary>
    /// One field declaration can hold several names. Nested types give none here, since TypesOf
    /// lists them by themselves.
    /// </summary>
    private static IEnumerable<string> NamesOf(MemberDeclarationSyntax member) => member switch
    {
        MethodDeclarationSyntax method => [method.Identifier.ValueText],
        PropertyDeclarationSyntax property => [property.Identifier.ValueText],
        EventDeclarationSyntax happening => [happening.Identifier.ValueText],
        BaseFieldDeclarationSyntax field => field.Declaration.Variables.Select(variable => variable.Identifier.ValueText),
        _ => [],
    };
}
