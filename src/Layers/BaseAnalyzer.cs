/*
 * Reports a build error where a base file names something declared only in another folder of the
 * project. When a compilation starts, two build properties are read and one FolderMap is made from
 * all its syntax trees; every semantic model is then checked against that same map. Checks may run
 * side by side, so the map must stay unchanged once its constructor is done.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace KEL.Layers;

/// <summary>
/// The build fails where a file of the base names a feature. The folders of the base stand in the project, as BaseFolders. A
/// partial class may have parts in both; then the base sees only the members that stand in the base.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class BaseAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor rule = new("BASE1", "The base knows no feature",
        "The base knows no feature, but this names \"{0}\" of {1}. Ask the features by a member of Feature, or move down what all need.",
        "Layers", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(start =>
        {
            var options = start.Options.AnalyzerConfigOptionsProvider.GlobalOptions;
            // A project that doesn't hand both properties to the analyzer gets no check at all,
            // and no message about it.
            if (!options.TryGetValue("build_property.BaseFolders", out var folders) || !options.TryGetValue("build_property.ProjectDir", out var project))
                return;
            var map = new FolderMap(start.Compilation, project, folders.Split([' '], StringSplitOptions.RemoveEmptyEntries));
            start.RegisterSemanticModelAction(file => Check(file, map));
        });
    }

    private static void Check(SemanticModelAnalysisContext file, FolderMap map)
    {
        var tree = file.SemanticModel.SyntaxTree;
        if (!map.IsBase(tree))
            return;
        // Lines that already have an error: two feature names on one line give a single report, at
        // the first.
        var told = new HashSet<int>();
        foreach (var name in tree.GetRoot(file.CancellationToken).DescendantNodes().OfType<SimpleNameSyntax>())
        {
            // The set of names is asked first, since binding a name to its symbol costs far more
            // than a lookup.
            if (!map.MayBeFeature(name.Identifier.ValueText) || file.SemanticModel.GetSymbolInfo(name, file.CancellationToken).Symbol is not { } symbol)
                continue;
            // The line is noted only after a feature was found, so a harmless name doesn't hide a
            // later one beside it.
            if (map.FeatureOf(symbol) is not { } feature || !told.Add(name.GetLocation().GetLineSpan().StartLinePosition.Line))
                continue;
            file.ReportDiagnostic(Diagnostic.Create(rule, name.GetLocation(), name.Identifier.ValueText, feature));
        }
    }
}
