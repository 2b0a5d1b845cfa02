@echo off
rem Starts the game. 'play --help' lists what it understands.
cd /d "%~dp0"
call tools\setup.cmd || exit /b 1
dotnet build src\Desktop\Desktop.csproj -c Release --nologo --verbosity quiet "-clp:ErrorsOnly;NoSummary" || exit /b 1
dotnet run -c Release --no-build --project src\Desktop\Desktop.csproj -- %*
